using HammerHatch.Mounts;

namespace HammerHatch.Battle;

// Its name, told once when the hero tries it on.
public sealed partial class BattleMount
{
    private HUDMountName? nameLabel;

    /// <summary>Shows its name over the rider for a moment. The world itself draws no letters: it hangs in the head-up display.</summary>
    public void ShowDebugName(BattleMountData? data)
    {
        if (data == null || !HUDManager.TryGetInstance(out HUDManager? hud)) return;
        if (!nameLabel.Exists()) nameLabel = hud.PopHUDElement<HUDMountName>(Vector2.Zero, HUDMountName.Template, usePool: false);
        nameLabel?.Show(data.displayKey, data.battleMountName, riderUnit?.HudRoot ?? Transform);
    }

    public void HideDebugName()
    {
        if (nameLabel.Exists()) nameLabel.Object.Destroy();
        nameLabel = null;
    }
}
