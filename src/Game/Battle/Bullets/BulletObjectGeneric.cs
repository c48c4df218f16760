namespace HammerHatch.Battle;

/// <summary>Flies straight on until it meets somebody or its time is over.</summary>
public sealed class BulletObjectGeneric : BulletBase
{
    protected override void OnTick(float deltaTime)
    {
        Vector3 start = RootTransform.Position, way = new Vector3(Direction, 0) * (MoveSpeed * deltaTime);
        int steps = StepsOver(way);
        for (int i = 1; i <= steps; i++)
        {
            Vector3 place = start + way * ((float)i / steps);
            RootTransform.Position = place;
            if (!TryApplyImpactDamage(place)) continue;
            Dispose();
            return;
        }
    }
}
