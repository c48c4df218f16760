using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>How all buttons move when they are pressed.</summary>
public sealed class GameButtonConfig : GameDataBootstrapAsset
{
    public const string AssetName = "config_game_button";

    /// <summary>None until the tables are up: buttons then use values of their own.</summary>
    public static GameButtonConfig? Instance { get; private set; }

    /// <summary>Scale while the curve across is at 0.</summary>
    public Vector3 scaleStartX { get; set; } = Vector3.One;

    /// <summary>Scale while the curve across is at 1.</summary>
    public Vector3 scaleEndX { get; set; } = Vector3.One;

    /// <summary>How far it is squeezed across, over seconds: the first half for the press, the second for the release.</summary>
    public Curve scaleCurveX { get; set; } = CreateDefaultScaleCurve();

    /// <summary>Scale while the upright curve is at 0.</summary>
    public Vector3 scaleStartY { get; set; } = Vector3.One;

    /// <summary>Scale while the upright curve is at 1.</summary>
    public Vector3 scaleEndY { get; set; } = Vector3.One;

    /// <summary>How far its height is squeezed, like the other curve.</summary>
    public Curve scaleCurveY { get; set; } = CreateDefaultScaleCurve();

    /// <summary>Pixels that it sinks.</summary>
    public Vector3 positionOffsetY { get; set; } = new(0, -8, 0);

    /// <summary>How far it has sunk, like the other curves.</summary>
    public Curve positionCurveY { get; set; } = CreateDefaultOffsetCurve();

    public static Curve CreateDefaultScaleCurve() => new(new CurveKey(0, 0), new CurveKey(0.08f, 1), new CurveKey(0.16f, 0));

    public static Curve CreateDefaultOffsetCurve() => CreateDefaultScaleCurve();

    public static void ResetRuntimeState() => Instance = null;

    public override void InitializeRuntime() => Instance = this;
}
