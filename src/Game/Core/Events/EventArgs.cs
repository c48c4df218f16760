namespace HammerHatch.Core;

/// <summary>Base of everything that travels with an event of the bus.</summary>
public class EventArgs;
