using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Idle;

/// <summary>What the watch fire brings while the player is away.</summary>
public sealed class IdleModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [AFKSystem.Saved];

    public override void AddTemplates(TemplateShelf shelf) => shelf.Add(AFKSystem.PopupName, PopupAFK.Build);
}
