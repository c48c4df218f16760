/*
 * Build puts the lobby page together in code and returns its root. The world and the LobbyStage
 * component go straight onto the root, while buttons, entrances and the campaign panel hang under
 * "controls", the object UILobby.SetStage turns off when only the world should remain. Private
 * helpers build one region each and hand back the parts that UILobby or LobbyCampaign must reach
 * later. Both of those have required members, so they are created last, and click handlers made
 * earlier reach them through a captured local.
 */
using System.Globalization;
using HammerHatch.Campaign;
using HammerHatch.Engine.Text;
using HammerHatch.Guide;
using HammerHatch.Player;
using HammerHatch.Shop;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>Builds the lobby's page.</summary>
internal static class LobbyTemplates
{
    /// <summary>
    /// Centre of the first level node, the distance to the next and their common height. Ten nodes
    /// span nine steps, so the last sits at 190 + 9 * 700 / 9 = 890.
    /// </summary>
    private const float FirstNode = 190, NodeStep = 700 / 9f, NodeY = 1438;

    public static SceneObject Build()
    {
        // The handlers below capture this variable, not its value, so they may be written while it
        // is still null. It must be assigned before a click can arrive, which holds because Build
        // sets it before returning.
        UILobby? page = null;
        SceneObject root = FrameKit.Screen(UILobby.Address);
        LobbyWorld world = LobbyWorld.AddTo(root);
        SceneObject controls = root.Layer("controls");

        Button profile = Profile(controls);
        controls.RoundButton("btn_setting", "icon_feature_setting", 992, 168, 112, () => FeatureUtility.OnFeature("setting"));
        Entrances(controls, "entrances_left", 11, FeatureEntranceType.Left);
        Entrances(controls, "entrances_right", 879, FeatureEntranceType.Right);
        PromoHandler.AddTo(controls, 974, 730);
        Image chest = controls.Plate("btn_chest", "pic_chest_normal", 784, 1024, 176, 176);
        chest.Object.Icon("shadow", "ground_shadow", 88, 168, 32).Object.Transform.LocalScale = new(1.05f);
        chest.Object.MakeButton().Clicked += () => page!.OnChest();

        LobbyCampaign campaign = Campaign(controls, world, root.Add(new LobbyStage()));
        (Button fight, Label stage) = Fight(controls);
        fight.Clicked += () => page!.OnFight();
        UIMilestone.AddTo(controls, 106, 1322);
        Button info = controls.RoundButton("btn_info", "icon_glyph_info", 974, 1322, 96, () => page!.OnInfo());
        page = root.Add(new UILobby
        {
            World = world, Campaign = campaign, Controls = controls, Chest = chest.Object, Info = info.Object, Fight = fight, Stage = stage, Profile = profile,
        });
        return root;
    }

    /// <summary>The player's face and name.</summary>
    private static Button Profile(SceneObject parent)
    {
        SceneObject plate = parent.Plate("btn_profile", "plate_dark", 84, 118, 300, 100, 0.8f).Object;
        // It grows to the right with the name.
        plate.Rect.Pivot = new(0, 1);
        // Placed a second time with the same numbers because the pivot has just changed, and the
        // position is to count from the new one.
        plate.Rect.Place(84, 118, 300, 100);
        plate.Add(new PlayerBadge
        {
            NameText = plate.Title("name", Words.Plain(), 88, 48, 380, 36, align: TextAlign.Left),
            Face = plate.Avatar("face", -56, -16, 128),
        });
        Button button = plate.MakeButton();
        button.Clicked += () => FeatureUtility.OnFeature("feature_profile");
        return button;
    }

    private static void Entrances(SceneObject parent, string name, float x, FeatureEntranceType side)
    {
        // Both columns keep the same margin on a page 1080 wide: the left begins at 11, the right
        // ends at 879 + 190 = 1069.
        SceneObject column = parent.Box(name, x, 256, 190, 1000);
        column.Add(new VerticalLayout());
        column.Add(new FeatureEntranceBar { entranceType = side });
    }

    private static LobbyCampaign Campaign(SceneObject parent, LobbyWorld world, LobbyStage stage)
    {
        // A box at 0, 0 without height serves only to group, so its children keep using page
        // coordinates. The same goes for "levels" below.
        SceneObject panel = parent.Box("campaign", 0, 0, 1080, 0);
        panel.Plate("plate", "plate_dark", 24, 1322, 1032, 206);
        Label title = panel.Title("title", Words.Plain(), 540, 1369, 760, 38, KitColors.Gold);

        SceneObject nodes = panel.Box("levels", 0, 0, 1080, 0);
        // Reaches 10 beyond the outer node centres, from 180 to 900, and half its height of 26
        // lies above NodeY.
        Image bar = nodes.Bar("bar", FirstNode - 10, NodeY - 13, 720, 26, "legendary");
        for (int i = 0; i < 10; i++)
        {
            string number = (i + 1).ToString(CultureInfo.InvariantCulture);
            // The box starts 50 left of and above the node's centre, so the icon at 50, 50 inside
            // it lands exactly on the bar's line.
            SceneObject node = nodes.Box("level_" + number, FirstNode + i * NodeStep - 50, NodeY - 50, 100, 130);
            node.Icon("icon", "wave_node_next", 50, 50, 56);
            node.Title("number", Words.Plain(number), 50, 110, 70, 26).Shadow = default;
        }

        // Assigned only in the return statement; the two arrows capture it as Build's handlers
        // capture the page.
        LobbyCampaign? campaign = null;
        Button back = panel.RoundButton("btn_back", "icon_glyph_back", 92, 1424, 100, () => campaign!.Browse(-1), 0.46f);
        Button next = panel.RoundButton("btn_next", "icon_glyph_back", 988, 1424, 100, () => campaign!.Browse(1), 0.46f, mirrored: true);
        return campaign = panel.Add(new LobbyCampaign
        {
            Title = title, Nodes = nodes, Bar = bar, Locked = LockedLine.AddTo(panel, 1456, 72, 42), Back = back.Object, Next = next.Object, World = world, Stage = stage,
        });
    }

    private static (Button, Label Stage) Fight(SceneObject parent)
    {
        SceneObject face = parent.Plate("btn_fight", "button_primary", 210, 1540, 660, 168, 1.3f).Object;
        face.Icon("icon", "icon_item_currency_hammer", 140, 70, 132).Object.Add(new FightHammer());
        face.Title("text", "lobby:fight", 386, 56, 336, 74, line: KitColors.LinePrimary);
        Label stage = face.Title("stage", Words.Plain(), 386, 119, 400, 30, line: KitColors.LinePrimary);
        Button button = face.MakeButton();
        // This id is separate from the object's name "btn_fight"; renaming one does not change the
        // other.
        face.Add(new TutorialButtonTarget { buttonId = "btn_campaign_start" });
        return (button, stage);
    }
}
