using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

public sealed partial class GrowView
{
    /// <summary>Where the land's ground lies while the top of the mast is seen, and how much of the mast's way it takes part in.</summary>
    private const float GroundAtTop = 1334, Drift = 0.17f;

    private const float DamageX = 390, HealthX = 626, TotalsY = 312;

    /// <summary>The mast in its window: its middle, level 20, and what lies below level 1.</summary>
    private const float Rail = 106, FirstRung = 486, Foot = 110;

    internal static GrowView Build(SceneObject pages)
    {
        GrowView? page = null;
        SceneObject root = pages.Layer("practice");
        root.Card("card", 24, PracticeFrame.CardTop, 1032, 1480);

        SceneObject heading = root.Plate("heading", "plate_dark", 44, 240, 992, 160).Object;
        Label turn = heading.Title("turn", Words.Plain(), 40, 78, 258, 48, KitColors.Gold, KitColors.Deep, TextAlign.Left);
        SceneObject skip = root.Entrance("btn_skip", "icon_glyph_video", "grow:no_films", 944, 298, 104, () => GrowSystem.Instance.RequestIAP(), 0.6f).Object;
        // The plate ends beside it.
        Label name = skip.At("name")!.Get<Label>()!;
        name.Wrap = false;
        name.Rect.SetSize(name.Rect.Size with { X = 160 });

        (LandView land, SceneObject scene) = root.MovingLandWindow("window", "kite_cliffs", 44, 416, 992, 1262, onCard: true);
        (land.Shift, land.GroundTop) = (330, GroundAtTop);
        ListView<int, GrowSlotView> rungs = scene.ListView<int, GrowSlotView>("rungs", 0, 0, 992, 1262,
            new ListGrid(1, 992, GrowSlotView.Step, 0, 0, new Box(0, FirstRung - GrowSlotView.Step / 2, 0, Foot)), cell => GrowSlotView.Build(cell, Rail), (slot, level) => page!.ShowRung(slot, level));
        SceneObject content = rungs.Scroll.Content!.Object;
        GrowMast mast = GrowMast.AddTo(content, Rail, FirstRung, FirstRung + GrowRules.MaxGrowLevel * GrowSlotView.Step + 500);
        GrowRebirth rebirth = GrowRebirth.AddTo(content, () => page!.OnButtonReincarnate());

        // Between the totals and the notice of the player's new strength, which comes at the same moment.
        GrowClaimPlate claimed = GrowClaimPlate.AddTo(root, 270, 396, attribute => page!.TotalPlace(attribute));
        return page = root.Add(new GrowView
        {
            Turn = turn, Damage = Total(root, "damage", DamageX), Health = Total(root, "health", HealthX), SkipEntrance = skip,
            Land = land, Rungs = rungs, Mast = mast, Rebirth = rebirth, Claimed = claimed,
        });
    }

    private static GrowTotal Total(SceneObject root, string attribute, float x)
    {
        SceneObject total = root.Box("total_" + attribute, 0, 0, 0, 0);
        total.Icon("icon", "icon_attribute_" + attribute, x, TotalsY, 78);
        return total.Add(new GrowTotal { Text = total.Title("text", Words.Plain(), x + 46, TotalsY, HealthX - DamageX - 92, 46, align: TextAlign.Left) });
    }
}
