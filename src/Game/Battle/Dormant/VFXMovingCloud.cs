namespace HammerHatch.Battle;

/// <summary>Lets everything below its object drift past, again and again, in another size each time.</summary>
public sealed class VFXMovingCloud : Component, IFrameUpdate
{
    /// <summary>Width and height of the sky in local units; the clouds drift across its width.</summary>
    public Vector2 cloudRange;

    /// <summary>Smallest and largest size of a cloud that comes back.</summary>
    public Vector2 rescaleRange = Vector2.One;

    /// <summary>Local units a second; negative to the left.</summary>
    public float speed;

    private readonly List<Transform> clouds = [];

    protected override void OnStart()
    {
        clouds.Clear();
        AddBelow(Object);
    }

    public void FrameUpdate()
    {
        float edge = cloudRange.X / 2;
        foreach (Transform cloud in clouds)
        {
            if (!cloud.Object.Exists()) continue;
            Vector3 place = cloud.LocalPosition + new Vector3(speed * Time.Delta, 0, 0);
            if (place.X < -edge) place = Return(cloud, edge, place.Y);
            else if (place.X > edge) place = Return(cloud, -edge, place.Y);
            cloud.LocalPosition = place;
        }
    }

    private Vector3 Return(Transform cloud, float x, float y)
    {
        cloud.LocalScale = new Vector2(GameRandom.Looks.Between(rescaleRange.X, rescaleRange.Y));
        return new Vector3(x, y, 0);
    }

    private void AddBelow(SceneObject parent)
    {
        foreach (SceneObject child in parent.Children)
        {
            clouds.Add(child.Transform);
            AddBelow(child);
        }
    }
}
