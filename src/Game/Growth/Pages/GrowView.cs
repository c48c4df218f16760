/*
 * Builds the practice tab: a layer with one card, its upper edge set by PracticeFrame, carrying
 * this component.
 */
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>The track of practice.</summary>
public sealed class GrowView : TabPage
{
    internal static GrowView Build(SceneObject pages)
    {
        SceneObject root = pages.Layer("practice");
        root.Card("card", 24, PracticeFrame.CardTop, 1032, 1474);
        return root.Add(new GrowView());
    }
}
