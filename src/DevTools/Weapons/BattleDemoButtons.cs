/*
 * Holds the controls of the weapon demo: slots that choose a weapon and buttons that ask for a
 * blow. A slot is bound to the controller and calls its SelectWeapon directly. An attack button
 * knows no controller; it sends its request through BattleDemoEvent and locks or unlocks itself by
 * the states announced there.
 */
using HammerHatch.Engine.Text;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>One weapon to choose.</summary>
public sealed class UI_BattleDemoWeaponSlot : Component
{
    public const float Width = 162, Height = 180;

    /// <summary>
    /// Null until Bind; Choose does nothing until then.
    /// </summary>
    private BattleDemoController? controller;
    private int weaponIndex;

    public required Button button { get; init; }

    public required Image icon { get; init; }

    public required Label label { get; init; }

    public required ToolFace selectedState { get; init; }

    public static UI_BattleDemoWeaponSlot Build(SceneObject parent, float x, float y)
    {
        Image plate = parent.ToolPlate("weapon", x, y, Width, Height, ToolColors.Face);
        SceneObject cell = plate.Object;
        Button button = cell.Add(new Button());
        Image icon = cell.Icon("icon", "", Width / 2, 74, 112);
        Label label = cell.ToolWord("label", "", Width / 2, 154, Width - 12, 21, ToolColors.Quiet, TextAlign.Center);
        label.SmallestSize = 16;
        ToolFace face = cell.Add(new ToolFace(button, plate, null, null, cell.ToolRim(ToolColors.Chosen, 5)));
        UI_BattleDemoWeaponSlot slot = cell.Add(new UI_BattleDemoWeaponSlot { button = button, icon = icon, label = label, selectedState = face });
        button.Clicked += slot.Choose;
        // Locked until Bind has given the slot a weapon.
        button.Interactable = false;
        return slot;
    }

    public void Bind(BattleDemoController owner, int index, BattleGearData weapon)
    {
        (controller, weaponIndex) = (owner, index);
        // The first rarity of the weapon decides the look of the icon; a missing or empty list
        // counts as Common.
        icon.Sprite = GearCatalog.SpriteOf(weapon.icon, ItemKit.SetOf(weapon.rarities is [var first, ..] ? first : Rarity.Common));
        // Without a sprite the image is switched off and the name alone stands for the weapon.
        icon.Enabled = icon.Sprite != null;
        label.Tell(weapon.battleGearName);
        button.Interactable = true;
    }

    public void SetSelected(bool selected)
    {
        selectedState.IsOn = selected;
        label.Color = selected ? ToolColors.Text : ToolColors.Quiet;
    }

    private void Choose() => controller?.SelectWeapon(weaponIndex);
}

/// <summary>Lets the hero or the enemy strike, whenever he can.</summary>
public sealed class UI_BattleDemoAttackButton : Component
{
    /// <summary>
    /// Each event reports one of these states, so all three are kept for Refresh to combine.
    /// </summary>
    private bool initialized, playerAttacking, enemyRespawning;

    public required Button button { get; init; }

    /// <summary>It is the enemy who strikes.</summary>
    public bool enemyAttack { get; init; }

    protected override void OnCreate()
    {
        // Locks the button at the start, since nothing is initialized yet. Initialized is not
        // repeated for late listeners, so the button must exist before the controller announces
        // it.
        Refresh();
        button.Clicked += OnClick;
        BattleDemoEvent.Initialized += OnInitialized;
        BattleDemoEvent.PlayerAttackStateChanged += OnPlayerAttack;
        BattleDemoEvent.EnemyRespawnStateChanged += OnEnemyRespawn;
    }

    protected override void OnDestroy()
    {
        // The events are static and outlive the scene; a handler left there would keep this button
        // referenced and still be called.
        button.Clicked -= OnClick;
        BattleDemoEvent.Initialized -= OnInitialized;
        BattleDemoEvent.PlayerAttackStateChanged -= OnPlayerAttack;
        BattleDemoEvent.EnemyRespawnStateChanged -= OnEnemyRespawn;
    }

    private void OnClick()
    {
        if (enemyAttack) BattleDemoEvent.RequestEnemyAttack();
        else BattleDemoEvent.RequestPlayerAttack();
    }

    private void OnInitialized()
    {
        initialized = true;
        Refresh();
    }

    private void OnPlayerAttack(bool isAttacking)
    {
        playerAttacking = isAttacking;
        Refresh();
    }

    private void OnEnemyRespawn(bool isGone)
    {
        enemyRespawning = isGone;
        Refresh();
    }

    /// <summary>
    /// While the hero strikes, only his own button is locked and the enemy can still be told to
    /// strike. While the enemy is gone, both are locked.
    /// </summary>
    private void Refresh() => button.Interactable = initialized && !enemyRespawning && (enemyAttack || !playerAttacking);
}
