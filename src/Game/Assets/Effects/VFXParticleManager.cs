/*
 * Keeps one instance per key under a common root, made at the first play and restarted at each
 * later one, so a new play takes the instance over from the one before.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>Effects of which one instance serves all plays: each play moves it and begins it anew.</summary>
public sealed class VFXParticleManager : Component
{
    private readonly Dictionary<string, SceneObject> particleDict = new(StringComparer.Ordinal);
    private SceneObject? root;

    public SceneObject Get(string key, Template template)
    {
        if (!root.Exists()) root = Object.AddChild("[VFXParticleRoot]");
        // An instance destroyed elsewhere still has its entry, so it is replaced here.
        if (!particleDict.TryGetValue(key, out SceneObject? effect) || !effect.Exists()) effect = particleDict[key] = template.Instantiate(root);
        effect.RestartParticles();
        return effect;
    }

    /// <summary>
    /// The instance stays registered for the next Get.
    /// </summary>
    public static void Stop(SceneObject effect) => effect.StopParticles(clear: true);

    public void Clear()
    {
        foreach (SceneObject effect in particleDict.Values) effect.Destroy();
        particleDict.Clear();
        root?.Destroy();
        root = null;
    }
}
