/*
 * Plugs the stable into the game's module steps: it offers the saved record, clears the mount
 * lookup in Begin, registers the templates of page and popup, and ties the stable's feature name
 * to UIMount.Open.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Guide;

namespace HammerHatch.Mounts;

/// <summary>Mounts and what they add.</summary>
public sealed class MountModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [MountSystem.Saved];

    public override void Begin() => AllBattleMount.ResetRuntime();

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.Add("ui_" + UIMount.PageName, UIMount.Build);
        shelf.Add(MountSystem.PopupMountInfo, PopupMountInfo.Build);
    }

    public override void Start(SceneObject systems) => FeatureUtility.OnAddFeature(CampaignMountUnlockRules.MountFeatureName, UIMount.Open);
}
