/*
 * Ties gear into the game's start: it hands over the saved record, clears static state and hooks
 * before play begins, and adds the gear templates to the shelf.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Guide;

namespace HammerHatch.Gear;

/// <summary>Gear, its forge and its bag.</summary>
public sealed class GearModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [GearSystem.Saved];

    public override void Begin()
    {
        DefaultUserConfig.ResetRuntime();
        GearCatalog.ClearCache();
        GearOffsetStore.Saving = null;
        PopupGearComparison.AskWindowY = null;
        // Answering true keeps the player on the gear page, after the reason has been shown; false
        // lets him go.
        ModeHomeControl.GuardLeaving(GearSystem.UIName, static () =>
        {
            // New smiths finish their first pieces before they leave the anvil.
            if (!GearSystem.IsStarterForgeNavigationLocked()) return false;
            GearSystem.ShowStarterForgeNavigationLockedFeedback();
            return true;
        });
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        GearTemplates.AddTo(shelf);
    }
}
