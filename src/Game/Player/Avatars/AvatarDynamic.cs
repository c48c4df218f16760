/*
 * Lets the player dress a face and returns the choice as indexes. OnCreate binds the buttons;
 * OnOpen takes the look from the arguments and draws it, and needs the colorConfig that OnCreate
 * settles. From then on a click changes the fields and redraws from them: RefreshLook for faces,
 * dots and hair marks, RefreshPart for tabs and swatches. Indexes and colours are kept side by
 * side, the indexes for Confirm and the colours for drawing, so they must change together. The
 * choice is handed out when Confirm calls onConfirm, just before closing.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>What the player chose for his face: places in the lists of colours and styles.</summary>
public sealed class AvatarDynamicSelection
{
    public int skinColorIndex;
    /// <summary>
    /// No button here changes this one: it comes back as the opening look gave it.
    /// </summary>
    public int clothesStyleIndex;
    public int clothesColorIndex;
    public int hairStyleIndex;
    public int hairColorIndex;
}

public sealed class AvatarDynamicArgs() : PopupArgs(ProfileSystem.POPUP_AVATAR_DYNAMIC)
{
    /// <summary>The look that it begins with; null for the first of everything.</summary>
    public UserAvatarDynamicData? initialData;

    /// <summary>Called only when the player keeps what he sees.</summary>
    public Action<AvatarDynamicSelection>? onConfirm;
}

/// <summary>Dresses a face: two hair styles, and a colour for skin, hair and clothes. Everything shows at once and is kept only on request.</summary>
public sealed partial class AvatarDynamic : PopupBase
{
    /// <summary>Two colours that differ less in every channel are one.</summary>
    private const float ColorTolerance = 0.005f;

    private readonly List<AvatarDynamicColorSlot> colorSlots = [];
    /// <summary>
    /// Decides which tab is marked, which list fills the swatches and which colour a click on a
    /// swatch changes.
    /// </summary>
    private AvatarDynamicPart selectedPart;
    private Rgba bodyColor = Rgba.White, clothesColor = Rgba.White, hairColor = Rgba.White;
    private int skinColorIndex, clothesStyleIndex, clothesColorIndex, hairStyleIndex, hairColorIndex;
    private Action<AvatarDynamicSelection>? onConfirm;

    public required SceneObject optionHairStyle0 { get; init; }

    public required SceneObject optionHairStyle1 { get; init; }

    public required SceneObject optionBody { get; init; }

    public required SceneObject optionClothes { get; init; }

    public required SceneObject optionHair { get; init; }

    /// <summary>The face that is dressed.</summary>
    public required AvatarDynamicSlot display { get; init; }

    /// <summary>The same face on the buttons of the hair styles, by style.</summary>
    public required AvatarDynamicSlot[] hairPreviews { get; init; }

    /// <summary>On each tab the present colour of its part.</summary>
    public required IReadOnlyDictionary<AvatarDynamicPart, Image> tabColors { get; init; }

    /// <summary>Null for the game's own colours.</summary>
    public AvatarDynamicColorConfig? colorConfig { get; set; }

    /// <summary>
    /// Called once per colour at each rebuild; what it makes must carry an AvatarDynamicColorSlot,
    /// which RebuildColorSlots takes without a check.
    /// </summary>
    public required Func<SceneObject> colorSlotPrefab { get; init; }

    public required SceneObject colorSlotRoot { get; init; }

    public required Button buttonConfirm { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        var own = args as AvatarDynamicArgs;
        // Replaced at every opening, even by null, so a callback from an earlier opening is not
        // called by this one.
        onConfirm = own?.onConfirm;
        selectedPart = AvatarDynamicPart.Body;
        ApplyLook(own?.initialData != null ? AvatarDynamicDataUtility.Normalize(own.initialData, 0) : new UserAvatarDynamicData());
        RefreshLook();
        RefreshPart();
    }

    protected override void OnCreate()
    {
        colorConfig ??= AvatarDynamicColorConfig.Current;
        ApplyLook(new UserAvatarDynamicData());
        Bind(optionHairStyle0, () => SelectHairStyle(0));
        Bind(optionHairStyle1, () => SelectHairStyle(1));
        Bind(optionBody, () => SelectPart(AvatarDynamicPart.Body));
        Bind(optionClothes, () => SelectPart(AvatarDynamicPart.Clothes));
        Bind(optionHair, () => SelectPart(AvatarDynamicPart.Hair));
        buttonConfirm.Clicked += Confirm;
    }

    private static void Bind(SceneObject option, Action clicked) => option.GetOrAdd<Button>().Clicked += clicked;

    private void ApplyLook(UserAvatarDynamicData look)
    {
        (skinColorIndex, clothesStyleIndex, clothesColorIndex) = (look.skinColorIndex, look.clothesStyleIndex, look.clothesColorIndex);
        (hairStyleIndex, hairColorIndex) = (look.hairStyleIndex, look.hairColorIndex);
        bodyColor = clothesColor = hairColor = Rgba.White;
        // A missing config gives null here, which also is not true: then the three colours stay
        // white and the indexes stay as given.
        if (colorConfig?.TryValidate(out _) != true) return;
        // The adjusted index is stored before its colour is read, so that Confirm reports the
        // index whose colour is shown. The two style indexes are not adjusted here.
        skinColorIndex = colorConfig.ClampIndex(AvatarDynamicPart.Body, skinColorIndex);
        clothesColorIndex = colorConfig.ClampIndex(AvatarDynamicPart.Clothes, clothesColorIndex);
        hairColorIndex = colorConfig.ClampIndex(AvatarDynamicPart.Hair, hairColorIndex);
        bodyColor = colorConfig.GetColor(AvatarDynamicPart.Body, skinColorIndex);
        clothesColor = colorConfig.GetColor(AvatarDynamicPart.Clothes, clothesColorIndex);
        hairColor = colorConfig.GetColor(AvatarDynamicPart.Hair, hairColorIndex);
    }

    private void SelectHairStyle(int style)
    {
        hairStyleIndex = style;
        RefreshLook();
        Laugh();
    }

    private void SelectPart(AvatarDynamicPart part)
    {
        selectedPart = part;
        RefreshPart();
    }

    private void SelectColor(int index, Rgba color)
    {
        switch (selectedPart)
        {
            case AvatarDynamicPart.Hair: (hairColorIndex, hairColor) = (index, color); break;
            case AvatarDynamicPart.Clothes: (clothesColorIndex, clothesColor) = (index, color); break;
            default: (skinColorIndex, bodyColor) = (index, color); break;
        }
        RefreshLook();
        // Marks go by colour, not by index, so swatches of like colour are marked together. The
        // slots are kept and not rebuilt, since the list of the part is still the same.
        foreach (AvatarDynamicColorSlot slot in colorSlots) slot.SetSelected(IsSame(slot.Color, ColorOf(selectedPart)));
        Laugh();
    }

    private void Confirm()
    {
        // A fresh object, so later changes here do not reach the receiver. Without a callback the
        // popup just closes; if the callback throws, OnClose is not reached.
        onConfirm?.Invoke(new AvatarDynamicSelection
        {
            skinColorIndex = skinColorIndex,
            clothesStyleIndex = clothesStyleIndex,
            clothesColorIndex = clothesColorIndex,
            hairStyleIndex = hairStyleIndex,
            hairColorIndex = hairColorIndex,
        });
        OnClose();
    }

    private Rgba ColorOf(AvatarDynamicPart part) => part switch { AvatarDynamicPart.Hair => hairColor, AvatarDynamicPart.Clothes => clothesColor, _ => bodyColor };

    /// <summary>
    /// Alpha counts too. A channel of 0.500 against 0.504 passes; 0.500 against 0.506 makes the
    /// colours different.
    /// </summary>
    private static bool IsSame(Rgba a, Rgba b) =>
        MathF.Abs(a.R - b.R) <= ColorTolerance && MathF.Abs(a.G - b.G) <= ColorTolerance && MathF.Abs(a.B - b.B) <= ColorTolerance && MathF.Abs(a.A - b.A) <= ColorTolerance;

    private void RefreshLook()
    {
        display.SetData(hairStyleIndex, clothesStyleIndex, bodyColor, clothesColor, hairColor);
        for (int style = 0; style < hairPreviews.Length; style++) hairPreviews[style].SetData(style, clothesStyleIndex, bodyColor, clothesColor, hairColor);
        foreach ((AvatarDynamicPart part, Image dot) in tabColors) dot.Color = ColorOf(part);
        // Any style but 1 marks the first button, even 3, so exactly one of the two is marked.
        Mark(optionHairStyle0, hairStyleIndex != 1);
        Mark(optionHairStyle1, hairStyleIndex == 1);
    }

    private void RefreshPart()
    {
        Mark(optionBody, selectedPart == AvatarDynamicPart.Body);
        Mark(optionClothes, selectedPart == AvatarDynamicPart.Clothes);
        Mark(optionHair, selectedPart == AvatarDynamicPart.Hair);
        RebuildColorSlots();
    }

    /// <summary>
    /// The option must have a child named SelectedName, as Build gives it; without one this throws.
    /// </summary>
    private static void Mark(SceneObject option, bool selected) => option.At(SelectedName)!.Active = selected;

    private void RebuildColorSlots()
    {
        // Emptied before the check, so that with a faulty config no swatches of the former tab
        // remain.
        colorSlots.Clear();
        colorSlotRoot.ClearChildren();
        if (Fault() is { } fault)
        {
            GLog.LogError($"=== AvatarDynamic: {fault} ===");
            return;
        }
        Rgba[] colors = colorConfig!.GetColors(selectedPart)!;
        for (int i = 0; i < colors.Length; i++)
        {
            // A copy for each turn: the callbacks would otherwise share i, which equals
            // colors.Length once the loop ends, and all report that.
            int index = i;
            SceneObject swatch = colorSlotPrefab();
            swatch.Name = string.Create(CultureInfo.InvariantCulture, $"color_{i + 1:00}");
            colorSlotRoot.AddChild(swatch);
            AvatarDynamicColorSlot slot = swatch.Get<AvatarDynamicColorSlot>()!;
            slot.SetData(colors[i], IsSame(colors[i], ColorOf(selectedPart)), color => SelectColor(index, color));
            colorSlots.Add(slot);
        }
    }

    /// <summary>Why there are no colours to choose from, or null.</summary>
    private string? Fault() => colorConfig == null ? "colorConfig is not assigned"
        : !colorConfig.TryValidate(out string error) ? "invalid colorConfig - " + error
        : null;

    /// <summary>The face is glad about each change.</summary>
    private void Laugh()
    {
        // Finishes a running pulse first. Otherwise a quick second click would start from a face
        // already partly grown, and the way back would end at that size instead of the normal one.
        Tween.KillAll(display.Transform, complete: true);
        display.Transform.TweenScale(1.03f, 0.08f).WithEase(Ease.OutQuad).WithLoops(2, LoopStyle.BackAndForth).Unscaled();
    }
}
