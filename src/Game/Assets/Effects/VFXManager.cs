using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>
/// Plays visual effects by key, in the world or on a canvas, and takes them back when their time is over. Their templates are
/// those of the present battle.
/// </summary>
public sealed class VFXManager : Singleton<VFXManager>, IFrameUpdate
{
    private readonly Dictionary<string, Template> battleVFXPrefabDict = new(StringComparer.Ordinal);
    private readonly Dictionary<SceneObject, int> vfxPlaybackVersions = [];
    private readonly List<TimedRelease> releases = [];
    private VFXPoolManager vfxPoolManager = null!;
    private VFXParticleManager vfxParticleManager = null!;
    private int nextPlaybackVersion;
    private bool isReady;

    /// <summary>An effect that goes by itself, unless it was released or played anew meanwhile.</summary>
    private readonly record struct TimedRelease(SceneObject Effect, int Version, VFXManageMode Mode, double Due);

    public void Init()
    {
        if (isReady) return;
        vfxPoolManager = Object.GetOrAdd<VFXPoolManager>();
        vfxParticleManager = Object.GetOrAdd<VFXParticleManager>();
        isReady = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Instance == this) Init();
    }

    /// <summary>Takes over the effects of the battle's loaded templates and makes as many copies ahead as its list asks for.</summary>
    /// <returns>False where a required one is missing.</returns>
    public bool PrepareBattleAssets(BattleAssetManifest? manifest)
    {
        CleanUpBattle();
        return AddBattleAssets(manifest);
    }

    /// <summary>The same for what a battle that stands already takes on: effects that play go on.</summary>
    /// <inheritdoc cref="PrepareBattleAssets"/>
    public bool AddBattleAssets(BattleAssetManifest? manifest)
    {
        if (manifest == null || !isReady || !GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.IsReady) return false;
        bool complete = true;
        foreach (BattleAssetManifestEntry entry in manifest.Entries)
        {
            if (!entry.HasUsage(BattleAssetUsage.VFX)) continue;
            if (assets.TryGetBattlePrefab(entry.Key, out Template? template)) battleVFXPrefabDict[entry.Key] = template;
            else complete &= !entry.Required;
        }
        foreach (BattleAssetManifestEntry entry in manifest.Entries)
        {
            if (!entry.HasUsage(BattleAssetUsage.VFX) || entry.PrewarmCount <= 0 || !battleVFXPrefabDict.TryGetValue(entry.Key, out Template? template)
                || !AllVFX.dictData.TryGetValue(entry.Key, out VFXData? data) || data.manageMode != VFXManageMode.Pooled) continue;
            if (!vfxPoolManager.Prewarm(entry.Key, template, entry.PrewarmCount)) complete &= !entry.Required;
        }
        return complete;
    }

    /// <summary>Ends all effects and forgets the battle's templates.</summary>
    public void CleanUpBattle()
    {
        vfxPlaybackVersions.Clear();
        releases.Clear();
        if (!isReady) return;
        vfxPoolManager.Clear();
        vfxParticleManager.Clear();
        battleVFXPrefabDict.Clear();
    }

    /// <summary>Plays an effect in the world.</summary>
    /// <param name="angle">Degrees, counter-clockwise.</param>
    /// <param name="scaleMultiplier">On top of the template's size, unless the effect has a fixed one.</param>
    /// <param name="controlPoints">Places that it refers to.</param>
    /// <param name="controlObjects">Things that it refers to.</param>
    /// <returns>The instance, or null where the effect is not there.</returns>
    public SceneObject? PlayVFX(string vfxName, Vector2 createPos, float angle = 0, float scaleMultiplier = 1,
        IReadOnlyList<Vector2>? controlPoints = null, IReadOnlyList<SceneObject?>? controlObjects = null)
    {
        if (!Validate(vfxName, out VFXData? data, out Template? template)) return null;
        SceneObject? effect = data.manageMode switch
        {
            VFXManageMode.Pooled => vfxPoolManager.Get(vfxName, template),
            VFXManageMode.ManagedParticle => vfxParticleManager.Get(vfxName, template),
            _ => template.Instantiate(Object),
        };
        if (effect == null)
        {
            GLog.LogError("=== VFXManager: failed to create VFX [" + vfxName + "] ===");
            return null;
        }
        Place(effect, vfxName, template, createPos, angle, data.useFixScale ? 1 : scaleMultiplier);
        Begin(effect, data, controlPoints, controlObjects);
        return effect;
    }

    /// <summary>Plays an effect on a canvas, at a place in its world.</summary>
    /// <inheritdoc cref="PlayVFX"/>
    public SceneObject? PlayUIVFX(string vfxName, SceneObject? canvasRoot, Vector2 createPos, IReadOnlyList<Vector2>? controlPoints = null)
    {
        if (!Validate(vfxName, out VFXData? data, out Template? template)) return null;
        SceneObject? effect = data.manageMode switch
        {
            VFXManageMode.Pooled => vfxPoolManager.GetUI(vfxName, template, canvasRoot),
            VFXManageMode.ManagedParticle => vfxParticleManager.Get(vfxName, template),
            _ => canvasRoot.Exists() ? template.Instantiate(canvasRoot) : null,
        };
        if (effect == null)
        {
            GLog.LogError("=== VFXManager: failed to create UI VFX [" + vfxName + "] ===");
            return null;
        }
        Place(effect, vfxName, template, createPos, 0, 1);
        Begin(effect, data, controlPoints, null);
        return effect;
    }

    public void ReleaseVFX(IVFX? vfx)
    {
        if (vfx != null) ReleaseVFX(vfx.gameObject, vfx.vfxManagedMode);
    }

    /// <summary>Ends an effect now; its own time no longer matters.</summary>
    public void ReleaseVFX(SceneObject? vfxObject, VFXManageMode manageMode)
    {
        if (vfxObject == null) return;
        vfxPlaybackVersions.Remove(vfxObject);
        switch (manageMode)
        {
            case VFXManageMode.Manual:
                vfxObject.Destroy();
                break;
            case VFXManageMode.ManagedParticle:
                VFXParticleManager.Stop(vfxObject);
                break;
            default:
                if (!PoolManager.IsPooled(vfxObject)) VFXPoolManager.Release(vfxObject);
                break;
        }
    }

    /// <summary>The template of an effect of this battle, or null after a line in the log.</summary>
    public Template? GetVFXPrefab(string vfxKey)
    {
        if (battleVFXPrefabDict.TryGetValue(vfxKey, out Template? template)) return template;
        GLog.LogError("VFX prefab not found: " + vfxKey);
        return null;
    }

    /// <summary>Whether this battle can play an effect.</summary>
    public bool IsBattleVFXPrepared(string? vfxKey) =>
        isReady && !string.IsNullOrEmpty(vfxKey) && battleVFXPrefabDict.ContainsKey(vfxKey) && AllVFX.dictData.ContainsKey(vfxKey);

    public void FrameUpdate()
    {
        double now = Time.Now;
        int kept = 0;
        for (int i = 0; i < releases.Count; i++)
        {
            TimedRelease release = releases[i];
            if (release.Due > now) releases[kept++] = release;
            else Expire(release);
        }
        // An ending effect may have cleaned everything up.
        if (kept < releases.Count) releases.RemoveRange(kept, releases.Count - kept);
    }

    private void Expire(in TimedRelease release)
    {
        if (!vfxPlaybackVersions.TryGetValue(release.Effect, out int version) || version != release.Version) return;
        vfxPlaybackVersions.Remove(release.Effect);
        // Shared particles finish by themselves.
        if (release.Effect.Exists() && release.Mode != VFXManageMode.ManagedParticle) ReleaseVFX(release.Effect, release.Mode);
    }

    private void Begin(SceneObject effect, VFXData data, IReadOnlyList<Vector2>? controlPoints, IReadOnlyList<SceneObject?>? controlObjects)
    {
        effect.Get<IVFX>()?.InitVFX(data.manageMode, controlPoints, controlObjects);
        if (data.lifeTime < 0) return;
        int version = vfxPlaybackVersions[effect] = ++nextPlaybackVersion;
        var release = new TimedRelease(effect, version, data.manageMode, Time.Now + data.lifeTime);
        if (data.lifeTime == 0) Expire(release);
        else releases.Add(release);
    }

    private static void Place(SceneObject effect, string name, Template template, Vector2 position, float angle, float scale)
    {
        effect.Name = name;
        effect.Transform.Position = new Vector3(position, 0);
        effect.Transform.Rotation = angle;
        effect.Transform.LocalScale = template.Prototype.Transform.LocalScale * scale;
    }

    private bool Validate(string? vfxName, [NotNullWhen(true)] out VFXData? data, [NotNullWhen(true)] out Template? template)
    {
        data = null;
        template = null;
        if (!isReady) return false;
        if (string.IsNullOrEmpty(vfxName)) GLog.LogError("VFX name is null or empty!");
        else if (!AllVFX.dictData.TryGetValue(vfxName, out data)) GLog.LogError(vfxName + " is not included in All VFX !!!");
        else return battleVFXPrefabDict.TryGetValue(vfxName, out template);
        return false;
    }
}
