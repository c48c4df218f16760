using HammerHatch.Assets;

namespace HammerHatch.Pets;

/// <summary>Pets, their eggs and their tricks.</summary>
public sealed class PetModule : GameModule
{
}
