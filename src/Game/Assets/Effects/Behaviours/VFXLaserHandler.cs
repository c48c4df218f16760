using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>A beam between two things, as long as a third, its bullet, exists. Control objects: head, tail, bullet.</summary>
public sealed class VFXLaserHandler : VFXBattleMonoBase
{
    private const int SEGMENT = 10;

    /// <summary>How often the beam's picture lies along it.</summary>
    public float tile = 1;

    /// <summary>The beam; two or more lines lie over each other.</summary>
    public LineRenderer[] lineRenderer = [];

    /// <summary>Glows where the beam ends.</summary>
    public SceneObject? particleHit;

    private SceneObject? headTrans, tailTrans, laserBullet;
    private Vector3 headPos, tailPos;
    private bool isEnding;

    protected override void VFXBegin()
    {
        isEnding = false;
        (headTrans, tailTrans, laserBullet) = (ControlObject(0), ControlObject(1), ControlObject(2));
        headPos = headTrans?.Transform.Position ?? Transform.Position;
        tailPos = tailTrans?.Transform.Position ?? headPos;
        particleHit?.PlayParticles();
        float phase = GameRandom.Looks.NextSingle();
        foreach (LineRenderer line in lineRenderer)
        {
            line.WorldSpace = true;
            line.PointCount = SEGMENT;
            line.Phase = phase;
            line.TextureScale = tile;
        }
        Stretch();
    }

    protected override void VFXUpdate()
    {
        if (!laserBullet.Exists() && !isEnding)
        {
            VFXEnd();
            return;
        }
        if (headTrans.Exists()) headPos = headTrans.Transform.Position;
        if (tailTrans.Exists()) tailPos = tailTrans.Transform.Position;
        Stretch();
    }

    protected override void VFXEnd()
    {
        isEnding = true;
        particleHit?.StopParticles();
        base.VFXEnd();
    }

    private void Stretch()
    {
        if (particleHit != null) particleHit.Transform.Position = tailPos with { Z = 0 };
        foreach (LineRenderer line in lineRenderer)
            for (int i = 0; i < SEGMENT; i++) line.SetPoint(i, Vector3.Lerp(headPos, tailPos, i / (SEGMENT - 1f)));
    }
}
