using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Tests.Ui;

/// <summary>A fresh screen for each test. Rectangles are given as the page pictures give them: from the upper left.</summary>
public abstract class UiTest : IDisposable
{
    protected UiTest()
    {
        Runtime = new EngineRuntime();
        Hand = new UiPointer(Runtime);
        Page = SceneObject.Ui("page");
        Page.Add<Canvas>();
        Scenes.Active.Add(Page);
    }

    protected EngineRuntime Runtime { get; }

    protected UiPointer Hand { get; }

    protected SceneObject Page { get; }

    protected ReadOnlySpan<Quad> Quads => Runtime.Picture.Quads;

    public void Dispose()
    {
        Runtime.Quit();
        GC.SuppressFinalize(this);
    }

    protected void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Runtime.Step(1 / 60f);
    }

    /// <summary>Adds a rectangle with a component on it.</summary>
    protected T Put<T>(string name, float left, float top, float width, float height, SceneObject? parent = null, Action<T>? set = null) where T : Component, new()
    {
        SceneObject thing = SceneObject.Ui(name);
        thing.Rect.Place(left, top, width, height);
        T component = thing.Add<T>();
        set?.Invoke(component);
        (parent ?? Page).AddChild(thing);
        return component;
    }

    /// <summary>A point by its distance from the upper left corner of the screen.</summary>
    protected static Vector2 At(float x, float y) => new(x, Screen.Height - y);

    protected static Box BoxOf(in Quad quad) => new(quad.A.X, quad.A.Y, quad.C.X, quad.C.Y);

    protected static Sprite Square(float side, Box? slice = null) => new("square", new TestPicture(side, side), slice: slice);

    private sealed class TestPicture(float width, float height) : Picture(width, height);
}
