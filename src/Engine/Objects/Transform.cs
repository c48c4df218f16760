using System.Numerics;

namespace HammerHatch.Engine.Objects;

/// <summary>A place in the plane: position (z is carried, not drawn), turn in degrees counter-clockwise, signed scale.</summary>
public readonly record struct Placement(Vector3 Position, float Rotation, Vector2 Scale);

/// <summary>
/// Where an object stands, relative to its parent. A flat affine chain, y up: negative scales mirror. World values are computed
/// when asked and kept until something above moves.
/// </summary>
public class Transform
{
    private Vector3 localPosition;
    private Vector2 localScale = Vector2.One;
    private float localRotation;
    private Matrix3x2 world;
    private float worldZ;
    private bool dirty = true;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    protected Transform? Above => Object.Parent?.Transform;

    /// <summary>Position relative to the parent's origin.</summary>
    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;
            localPosition = value;
            Invalidate();
        }
    }

    public Vector2 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            Invalidate();
        }
    }

    /// <summary>Degrees counter-clockwise; values beyond a full turn are kept.</summary>
    public float LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            Invalidate();
        }
    }

    /// <summary>Takes local points to the world.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            Refresh();
            return world;
        }
    }

    public Vector3 Position
    {
        get
        {
            Matrix3x2 m = WorldMatrix;
            return new Vector3(m.M31, m.M32, worldZ);
        }
        set
        {
            if (Above is not { } above)
            {
                LocalPosition = value;
                return;
            }
            Matrix3x2.Invert(above.WorldMatrix, out Matrix3x2 inverse);
            Vector2 local = Vector2.Transform(new Vector2(value.X, value.Y), inverse);
            LocalPosition = new Vector3(local, value.Z - above.Position.Z);
        }
    }

    /// <summary>Turn in the world in degrees; a mirrored ancestor turns it the other way.</summary>
    public float Rotation
    {
        get => Above is { } above ? above.Rotation + localRotation * above.Handedness : localRotation;
        set => LocalRotation = Above is { } above ? (value - above.Rotation) * above.Handedness : value;
    }

    /// <summary>Product of all scales up to the root, signs included.</summary>
    public Vector2 LossyScale => Above is { } above ? above.LossyScale * localScale : localScale;

    /// <summary>The place in the world as three values.</summary>
    public Placement World
    {
        get => new(Position, Rotation, LossyScale);
        set
        {
            Position = value.Position;
            Rotation = value.Rotation;
            Vector2 above = Above?.LossyScale ?? Vector2.One;
            LocalScale = new Vector2(above.X == 0 ? 0 : value.Scale.X / above.X, above.Y == 0 ? 0 : value.Scale.Y / above.Y);
        }
    }

    /// <summary>1, or -1 where the world's picture is mirrored.</summary>
    private float Handedness
    {
        get
        {
            Vector2 scale = LossyScale;
            return scale.X * scale.Y < 0 ? -1 : 1;
        }
    }

    /// <summary>A local point in the world.</summary>
    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    /// <summary>A point of the world in local units.</summary>
    public Vector2 ToLocal(Vector2 point)
    {
        Matrix3x2.Invert(WorldMatrix, out Matrix3x2 inverse);
        return Vector2.Transform(point, inverse);
    }

    /// <summary>Forgets computed world values, here and below.</summary>
    internal void Invalidate()
    {
        // Whoever is dirty has only dirty ones below, so the walk ends early.
        if (dirty) return;
        dirty = true;
        OnInvalidated();
        for (int i = 0; i < Object.Children.Count; i++) Object.Children[i].Transform.Invalidate();
    }

    /// <summary>Something that this place depends on has changed.</summary>
    protected virtual void OnInvalidated() { }

    /// <summary>The local position while world values are computed; everything above is computed already.</summary>
    protected virtual Vector3 ResolvePosition() => localPosition;

    /// <summary>Brings computed values up to date.</summary>
    protected void Refresh()
    {
        if (!dirty) return;
        Above?.Refresh();
        Vector3 position = ResolvePosition();
        Matrix3x2 local;
        if (localRotation == 0) local = new Matrix3x2(localScale.X, 0, 0, localScale.Y, position.X, position.Y);
        else
        {
            (float sin, float cos) = MathF.SinCos(localRotation * (MathF.PI / 180));
            local = new Matrix3x2(cos * localScale.X, sin * localScale.X, -sin * localScale.Y, cos * localScale.Y, position.X, position.Y);
        }

        Transform? above = Above;
        world = above == null ? local : local * above.world;
        worldZ = position.Z + (above?.worldZ ?? 0);
        dirty = false;
    }
}
