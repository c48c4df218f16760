/*
 * Hooks the guide's features into the game: it names the record to keep, gives the footer its two
 * callbacks, and supplies the item popup and the feature entrances. Static state is cleared in two
 * groups, one in Begin and one in Reset, so a class that gains such state needs a call in the
 * group it belongs to.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Features, red dots, stories and tutorials.</summary>
public sealed class GuideModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [SequenceTaskSystem.Saved];

    public override void Begin()
    {
        FooterTemplates.Chosen = FeatureUtility.OnTab;
        FooterTemplates.Equip = FeatureTabMark.Equip;
        AllFeature.ResetRuntimeState();
        AllRedDot.ResetRuntimeState();
        FeatureUtility.ResetRuntimeState();
    }

    public override void Reset()
    {
        SequenceHostControl.ResetRuntimeState();
        FeatureSystem.ResetRuntimeState();
        UIFeatureUnlock.ResetRuntimeState();
        FeatureCoverControl.ResetRuntimeState();
        ModeHomeControl.ResetRuntimeState();
        TutorialButtonTarget.ResetRuntimeState();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.Add(ItemSystem.POPUP_ITEM_INFO, PopupItemInfo.Build);
    }

    public override void AddContent(GameContent content)
    {
        // A feature whose entrance type is None stays in the table but gets no entrance view.
        foreach (FeatureData feature in content.Tables.Rows<FeatureData>())
            if (feature.entranceType != FeatureEntranceType.None) FeatureEntranceView.AddTo(content, feature);
    }
}
