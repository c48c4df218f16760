namespace HammerHatch.Assets;

/// <summary>
/// Pieces that fly apart, spin, bounce and land; away from the first control point where one is given. Each piece is an object
/// whose first child spins and rises above its place on the ground.
/// </summary>
public sealed class VFXPieceSpreadHandler : VFXBattleMonoBase
{
    private const int BounceCount = 1;

    /// <summary>The pieces, children of the effect.</summary>
    public SceneObject[] pieces = [];

    /// <summary>Played where a piece lands.</summary>
    public VFXData? leftOverParticle;

    /// <summary>World units.</summary>
    public float minSpreadDistance = 0.8f, maxSpreadDistance = 1.6f;

    /// <summary>Degrees above the horizontal.</summary>
    public float spreadAngleMin, spreadAngleMax = 70;

    /// <summary>Height of the bounce in world units.</summary>
    public float bouncePower = 0.22f;

    /// <summary>Seconds of a bounce.</summary>
    public float bounceDuration = 0.75f;

    /// <summary>Turns a second.</summary>
    public float minSpinSpeed = 0.75f, maxSpinSpeed = 2.5f;

    /// <summary>Played with each landing.</summary>
    public AudioData? sfxImpact;

    public float sfxVolume = 1;

    private Flight[] flights = [];
    private float elapsed;
    private int activeCount;

    private record struct Flight(Vector3 From, Vector3 To, float Spin);

    protected override void VFXBegin()
    {
        elapsed = 0;
        activeCount = pieces.Length;
        if (activeCount == 0)
        {
            VFXEnd();
            return;
        }
        if (flights.Length != activeCount) flights = new Flight[activeCount];
        int direction = controlPoints.Count > 0 && Transform.Position.X < controlPoints[0].X ? -1 : 1;
        for (int i = 0; i < flights.Length; i++)
        {
            Transform piece = pieces[i].Transform;
            piece.LocalPosition = Vector3.Zero;
            piece.LocalRotation = 0;
            pieces[i].Active = true;

            float angle = GameRandom.Looks.Between(spreadAngleMin, spreadAngleMax);
            if (direction < 0) angle = 180 - angle;
            (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180);
            Vector3 start = piece.Position, landing = start + new Vector3(cos, sin, 0) * GameRandom.Looks.Between(minSpreadDistance, maxSpreadDistance);
            flights[i] = new Flight(start, landing, -GameRandom.Looks.Between(minSpinSpeed, maxSpinSpeed) * MathF.Sign(landing.X - start.X));
            Move(i, 0);
        }
    }

    protected override void VFXUpdate()
    {
        elapsed += Time.Delta;
        float t = Math.Clamp(elapsed / MathF.Max(bounceDuration * (BounceCount * 0.25f + 0.75f), 0.001f), 0, 1);
        for (int i = 0; i < flights.Length; i++)
        {
            if (!pieces[i].Active) continue;
            Move(i, t);
            if (t >= 1) Land(i);
        }
        if (activeCount == 0) VFXEnd();
    }

    private void Move(int i, float t)
    {
        Transform piece = pieces[i].Transform;
        piece.Position = Vector3.Lerp(flights[i].From, flights[i].To, t);
        if (pieces[i].Children.Count == 0) return;
        Transform body = pieces[i].Children[0].Transform;
        body.LocalRotation = bounceDuration * flights[i].Spin * t * 360 * BounceCount;
        body.LocalPosition = body.LocalPosition with { Y = 4 * t * (1 - t) * bouncePower };
    }

    private void Land(int i)
    {
        Vector3 at = pieces[i].Transform.Position;
        pieces[i].Active = false;
        activeCount--;
        if (leftOverParticle != null && VFXManager.TryGetInstance(out VFXManager? effects)) effects.PlayVFX(leftOverParticle.vfxKey, new Vector2(at.X, at.Y));
        if (sfxImpact != null) AudioManager.PlayEffect(sfxImpact.Name, volume: sfxVolume);
    }
}
