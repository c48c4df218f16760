using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>What a reward of practice adds: the attribute's icon and its percent.</summary>
public sealed class GrowAttributeView : Component
{
    public required Image Icon { get; init; }

    public required Label Count { get; init; }

    public void SetData(AttributeType attribute, int value)
    {
        bool isHealth = attribute == AttributeType.Health;
        Icon.Sprite = KitArt.Sprite(isHealth ? "icon_attribute_health" : "icon_attribute_damage");
        // The heart fills its drawing from edge to edge and would touch the number.
        Icon.Transform.LocalScale = new Vector2(isHealth ? 0.86f : 1);
        Count.Text = "+" + LocalForm.Percent(value);
    }

    /// <summary>Gives the number the colours of its ground; without a line it stands on parchment.</summary>
    public void Paint(Rgba? line)
    {
        Count.Color = line == null ? KitColors.Quiet : KitColors.White;
        Count.Outline = line ?? KitColors.White.WithAlpha(0);
        Icon.Color = KitColors.White.WithAlpha(line == null ? 0.8f : 1);
    }

    /// <param name="x">Middle of the icon; the number follows it.</param>
    /// <param name="size">Height of the icon.</param>
    /// <param name="text">Height of the letters.</param>
    internal static GrowAttributeView AddTo(SceneObject parent, float x, float y, float size, float text)
    {
        SceneObject badge = parent.Box("attribute", x, y, 0, 0);
        return badge.Add(new GrowAttributeView
        {
            Icon = badge.Icon("icon", "icon_attribute_damage", 0, 0, size),
            Count = badge.Title("count", Words.Plain(), size * 0.54f, 0, text * 3.6f, text, align: TextAlign.Left),
        });
    }
}
