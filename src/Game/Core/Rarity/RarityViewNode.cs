using HammerHatch.Engine.Drawing;

namespace HammerHatch.Core;

/// <summary>
/// A frame that shows a rarity: one frame in the colour of Common to Mythic, an own one in its own colours for Arcane, none for
/// what has no rarity. What a template does not set is looked for by name.
/// </summary>
public sealed class RarityViewNode : Component
{
    private const string NormalFrame = "frame_normal", ArcaneFrame = "frame_arcane";

    /// <summary>The shown rarity.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>The image that takes the colour.</summary>
    public Image? imageColor { get; set; }

    public SceneObject? objNormal { get; set; }

    public SceneObject? objArcane { get; set; }

    /// <summary>Gives the frame of a rarity where there is a drawing for each; the frame is then not tinted.</summary>
    public Func<Rarity, Sprite>? frameOf { get; set; }

    /// <summary>Colours of its own instead of the game's.</summary>
    public ColorSheet? colorSheet { get; set; }

    public Rarity CurrentRarity => rarity;

    public Rgba RarityColor => ResolveColor(rarity);

    public void SetRarity(Rarity value)
    {
        rarity = value;
        Refresh();
    }

    /// <summary>Shows a rarity that was set on the template.</summary>
    public void RefreshEditorPreview() => Refresh();

    protected override void OnCreate() => Refresh();

    protected override void OnEnable() => Refresh();

    private Rgba ResolveColor(Rarity value)
    {
        if (value == Rarity.None) return Rgba.Clear;
        if (colorSheet != null) return colorSheet.GetRarityColor(value);
        if (UtilityColor.TryGetInstance(out UtilityColor? colors)) return colors.GetRarityColor(value);
        return GameConfig.main?.colorSheet?.GetRarityColor(value) ?? Rgba.White;
    }

    private void Refresh()
    {
        if (!objNormal.Exists()) objNormal = Object.FindObject(NormalFrame);
        if (!imageColor.Exists()) imageColor = objNormal?.Get<Image>();
        if (!objArcane.Exists()) objArcane = Object.FindObject(ArcaneFrame);

        bool isNormal = rarity is not (Rarity.None or Rarity.Arcane);
        if (objNormal != null) objNormal.Active = isNormal;
        if (objArcane != null) objArcane.Active = rarity == Rarity.Arcane;
        if (imageColor == null) return;
        imageColor.Enabled = isNormal;
        if (isNormal && frameOf != null) imageColor.Sprite = frameOf(rarity);
        else if (isNormal) imageColor.Color = RarityColor;
    }
}
