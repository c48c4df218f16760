namespace HammerHatch.Sdk.Game;

/// <summary>The game's own component on the SDK's object. Making it starts the SDK.</summary>
public sealed class KorvoSDK : Korvo.KorvoSDK;
