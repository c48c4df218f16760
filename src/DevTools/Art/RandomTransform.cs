namespace HammerHatch.DevTools;

/// <summary>Gives its object another pose each time it is shown: for things of which many stand side by side.</summary>
public sealed class RandomTransform : Component
{
    public bool WorkOnEnable { get; init; } = true;

    public bool NeedRo { get; init; }

    /// <summary>One end or the other, nothing between.</summary>
    public bool NeedRotOnlyTwoChoice { get; init; }

    /// <summary>Degrees; flat things turn by the third.</summary>
    public Vector3 Rotate_RandomMin { get; init; }

    public Vector3 Rotate_RandomMax { get; init; }

    public bool NeedPo { get; init; }

    /// <inheritdoc cref="NeedRotOnlyTwoChoice"/>
    public bool NeedPosOnlyTwoChoice { get; init; }

    public Vector3 Pos_RandomMin { get; init; }

    public Vector3 Pos_RandomMax { get; init; }

    /// <summary>Each side has a size of its own.</summary>
    public bool Is3 { get; init; }

    public bool NeedSca { get; init; }

    /// <inheritdoc cref="NeedRotOnlyTwoChoice"/>
    public bool NeedScaOnlyTwoChoice { get; init; }

    public Vector3 Scale_RandomMin { get; init; } = Vector3.One;

    public Vector3 Scale_RandomMax { get; init; } = Vector3.One;

    public void DoRotation() => Transform.LocalRotation = Draw(Rotate_RandomMin, Rotate_RandomMax, NeedRotOnlyTwoChoice).Z;

    public void DoPosition() => Transform.LocalPosition = Draw(Pos_RandomMin, Pos_RandomMax, NeedPosOnlyTwoChoice);

    public void DoScale()
    {
        Vector3 scale = Draw(Scale_RandomMin, Scale_RandomMax, NeedScaOnlyTwoChoice);
        Transform.LocalScale = Is3 || NeedScaOnlyTwoChoice ? new Vector2(scale.X, scale.Y) : new Vector2(scale.X);
    }

    protected override void OnEnable()
    {
        if (!WorkOnEnable) return;
        if (NeedRo) DoRotation();
        if (NeedPo) DoPosition();
        if (NeedSca) DoScale();
    }

    private static Vector3 Draw(Vector3 least, Vector3 most, bool isOneOfTwo)
    {
        Random source = GameRandom.Looks;
        if (isOneOfTwo) return source.NextSingle() > 0.5f ? least : most;
        return new Vector3(source.Between(least.X, most.X), source.Between(least.Y, most.Y), source.Between(least.Z, most.Z));
    }
}
