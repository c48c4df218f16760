using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>Draws pages that have not been opened yet, so that their pictures can be painted before.</summary>
public static class Preview
{
    /// <summary>All images, texts and lands of a tree that stands in no scene, also those that are switched off. The tree is used up by it.</summary>
    public static DrawList Of(SceneObject tree)
    {
        SceneObject screen = SceneObject.Ui("screen");
        screen.Rect.SizeDelta = new Vector2(Screen.Width, Screen.Height);
        screen.AddChild(tree);
        foreach (IPreviewed empty in tree.FindAll<IPreviewed>().ToArray()) empty.AddExample();
        Layout.RebuildNow(tree.Rect);
        var list = new DrawList();
        foreach (Graphic graphic in tree.FindAll<Graphic>())
            if (graphic is Image or Label or World.LandView) graphic.Sketch(list);
        return list;
    }
}

/// <summary>Something that is filled only once it is seen, like a list. For a preview it adds an example of what will stand there.</summary>
public interface IPreviewed
{
    void AddExample();
}
