/*
 * Hooks pets into the game: it hands over their saved record, resets the runtime state of their
 * tables, and registers the tab, the popups and the feature that opens the tab.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Growth;
using HammerHatch.Guide;

namespace HammerHatch.Pets;

/// <summary>Pets, their eggs and their tricks.</summary>
public sealed class PetModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [GrowPetSystem.Saved];

    public override void Begin()
    {
        AllPetSkill.ResetRuntime();
        AllBattlePet.ResetRuntime();
        EggControl.ResetRuntime();
        GrowPetConfig.ResetRuntime();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.AddGrowTab(GrowViewType.Pet, GrowPetView.Build);
        // Popup arguments ask by these same GrowPetSystem names, so builder and request must go on
        // sharing one constant.
        shelf.Add(GrowPetSystem.PopupGrowPetEggName, PopupGrowPetEgg.Build);
        shelf.Add(GrowPetSystem.PopupGrowPetInfoName, PopupGrowPetInfo.Build);
        shelf.Add(GrowPetSystem.PopupGrowPetGachaName, PopupPetGacha.Build);
        shelf.Add(GrowPetSystem.PopupGrowPetReleaseName, PopupGrowPetRelease.Build);
    }

    public override void Start(SceneObject systems) => FeatureUtility.OnAddFeature(GrowPetConfig.FeatureName, static () => GrowControl.Open(GrowViewType.Pet));
}
