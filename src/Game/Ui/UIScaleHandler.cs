using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>For which screen the canvas on this object was laid out; it scales the canvas to the real one.</summary>
public sealed class CanvasScaler : Component
{
    private Vector2 referenceResolution = new(Screen.Width, Screen.Height);
    private float matchWidthOrHeight;

    /// <summary>Size of the screen in units of the canvas.</summary>
    public Vector2 ReferenceResolution
    {
        get => referenceResolution;
        set
        {
            referenceResolution = value;
            Apply();
        }
    }

    /// <summary>0 to fit the width, 1 to fit the height, or between.</summary>
    public float MatchWidthOrHeight
    {
        get => matchWidthOrHeight;
        set
        {
            matchWidthOrHeight = value;
            Apply();
        }
    }

    /// <summary>Pixels of the screen for each unit of the canvas.</summary>
    public float ScaleFactor
    {
        get
        {
            float width = MathF.Log2(Screen.Width / referenceResolution.X), height = MathF.Log2(Screen.Height / referenceResolution.Y);
            return MathF.Pow(2, float.Lerp(width, height, matchWidthOrHeight));
        }
    }

    protected override void OnEnable() => Apply();

    private void Apply()
    {
        if (Object != null) Transform.LocalScale = new Vector2(ScaleFactor);
    }
}

/// <summary>Makes the user interface a little smaller than it was drawn, and less so on tablets.</summary>
public sealed class UIScaleHandler : Component
{
    private const float Shrink = 1.28f, TabletShrink = 0.95f, SmallestTabletInches = 7;

    public CanvasScaler? canvasScaler { get; init; }

    public void AdjustCanvasScale()
    {
        if (canvasScaler == null)
        {
            GLog.LogError("CanvasScaler reference not set in the inspector.");
            return;
        }
        GLog.Log("=== UIScaleHandler : current screen size: " + Screen.Width + "//" + Screen.Height + " ===");
        canvasScaler.ReferenceResolution *= Shrink;
        canvasScaler.MatchWidthOrHeight = 1;
        if (IsTablet()) canvasScaler.ReferenceResolution *= TabletShrink;
    }

    public bool IsTablet()
    {
        GLog.Log("=== UIScaleHandler : IsTablet : " + Screen.Width + "//" + Screen.Height + " ===");
        return IsTabletSize(Screen.Width, Screen.Height, Screen.Dpi);
    }

    /// <summary>Whether a screen measures seven inches or more across; one that does not know its dots counts as large.</summary>
    public static bool IsTabletSize(float width, float height, float dpi) => new Vector2(width / dpi, height / dpi).Length() >= SmallestTabletInches;

    protected override void OnCreate() => AdjustCanvasScale();
}
