/*
 * Shows the two passes beside a stage where the player's figure meets a ticket puncher. Build
 * makes the whole tree once and hands its parts to the page; Refresh then fills the slots from the
 * table and RefreshButtons works out the buttons and the hole. A slot reports a change through
 * OnChanged, which compares the hole as last drawn with nothing newer before redrawing. ShowHero
 * runs beside all this and may finish after the page is gone.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Gear;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>The toll gate: a pass for a month, and one for good.</summary>
public sealed class UISeasonCard : Page
{
    public const string PageName = "privilege";

    /// <summary>
    /// Row names in AllPrivilege.dictData, whose keys are compared by exact case.
    /// </summary>
    private const string Monthly = "privilege_normal", ForGood = "privilege_battle";
    /// <summary>
    /// Ground line within the scene: props and figures are placed as offsets from it, so the hero
    /// stands at 366 + 18 = 384.
    /// </summary>
    private const float FeetY = 366;

    public required PrivilegeSlot[] Passes { get; init; }

    public required UIShowcaseSlot Hero { get; init; }

    /// <summary>Who punches the tickets.</summary>
    public required FigurePlace Puncher { get; init; }

    /// <summary>In the ticket, once it is punched.</summary>
    public required SceneObject Hole { get; init; }

    public override PageLook Look { get; } = new("");

    protected override void OnShow()
    {
        AnalyticsControl.Tell(static hub => hub.OnLogIAPShow(OperationsStoreNode.Other));
        ShowHero().Forget();
    }

    protected override void OnHide() => Hero.Clear();

    protected override void Refresh()
    {
        // Paired with Passes by index, so the order must be that of Build, and a third slot would
        // need a third name here.
        string[] names = [Monthly, ForGood];
        for (int i = 0; i < Passes.Length; i++)
        {
            // A pass without a row hides its slot; the steps below skip hidden slots.
            Passes[i].Object.Active = AllPrivilege.dictData.TryGetValue(names[i], out PrivilegeData? pass);
            if (pass != null) Passes[i].SetData(pass);
        }
        RefreshButtons();
    }

    /// <summary>Of all that can be collected only the first is the main thing.</summary>
    private void RefreshButtons()
    {
        // Array order decides: if both can be collected, the monthly one is main. If none can,
        // main is null and each visible slot gets false.
        PrivilegeSlot? main = Array.Find(Passes, static slot => slot.Object.Active && slot.CanCollect);
        foreach (PrivilegeSlot slot in Passes)
            if (slot.Object.Active) slot.RefreshBtn(slot == main);
        Hole.Active = AllPrivilege.dictData.Values.Any(PrivilegeSystem.HasValidPrivilegeItem);
    }

    private void OnChanged(PrivilegeSlot slot)
    {
        // Must come before RefreshButtons: the hole still shows the state before this change, so
        // the punch plays only if no pass was held then.
        if (!Hole.Active) Puncher.Animator.Play("Attack");
        RefreshButtons();
    }

    private async Task ShowHero()
    {
        // The page may have been closed while the prefab loaded, hence the look at
        // ActiveInHierarchy after the await.
        if (await GameAsset.GetPrefabAsync("player") is not { } template || !Object.ActiveInHierarchy) return;
        if (Hero.ShowAndGetObject(template) is not { } hero || HeroStage.Current is not { } stage) return;
        // He needs his hands for the ticket.
        var worn = new BattleGearRuntimeSnapshot();
        foreach ((BattleGearType type, string name) in GearSystem.Instance.BuildBattleGearRuntimeSnapshot().unitLoadout.GearNames)
            if (type != BattleGearType.Weapon) worn.unitLoadout.SetGear(type, name);
        await stage.DressAsync(hero, worn);
        // OnHide may have cleared the hero during dressing.
        if (hero.Exists()) stage.Pose(hero, isHappy: false);
    }

    internal static SceneObject Build()
    {
        // The callbacks below capture this variable, not its value; it is filled in the last
        // statement, so none may fire earlier.
        UISeasonCard? page = null;
        SceneObject root = FrameKit.FullPage("ui_" + PageName);
        root.Ribbon("privilege:title", 540, 112);

        SceneObject scene = root.LandWindow("scene", "hay_hills", 24, 244, 1032, 430, 262, 0.8f, 420, around: Rgba.Hex("5A3568"));
        scene.Icon("signpost", "land/hay_hills/prop_signpost", 136, FeetY - 118, 236);
        scene.Icon("sunflower", "land/hay_hills/prop_sunflower", 936, FeetY - 115, 210);
        UIShowcaseSlot hero = scene.Showcase("hero", 336, FeetY + 18, 460, 1.32f);
        SceneObject ticket = scene.Icon("ticket", "icon_item_token_ticket_ad", 452, FeetY - 84, 84).Object;
        ticket.Transform.LocalRotation = 14;
        // A child of the ticket, so it tilts with it.
        Image hole = ticket.Icon("hole", "disc", 60, 42, 18);
        hole.Color = KitColors.Ink;
        FigurePlace puncher = scene.FigurePlace("puncher", 612, FeetY + 12, 240, 220, 1);
        FigurePlace waiting = scene.FigurePlace("waiting", 792, FeetY + 8, 200, 190, 1);
        puncher.Show("unit_003_common", "wind");
        puncher.Transform.LocalScale = new Vector2(-1, 1);
        waiting.Show("unit_001_common", "fire");

        PrivilegeSlot monthly = PrivilegeSlot.AddTo(root, "monthly", 694, "C9EFEA", slot => page!.OnChanged(slot));
        PrivilegeSlot forGood = PrivilegeSlot.AddTo(root, "for_good", 1202, "E6D3FA", slot => page!.OnChanged(slot));
        root.BackBar(() => page!.CloseUI());
        return root.Add(page = new UISeasonCard { Passes = [monthly, forGood], Hero = hero, Puncher = puncher, Hole = hole.Object }).Object;
    }
}
