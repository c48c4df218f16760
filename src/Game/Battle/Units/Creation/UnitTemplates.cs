using System.Collections.Concurrent;
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>
/// The templates of everything that fights or is held: "player", each unit by the name of its row, each weapon and mount by the
/// name of its drawing. They are built from the drawings, so a new row needs no code.
/// </summary>
public sealed class UnitTemplates : IAssetSource
{
    private readonly ConcurrentDictionary<string, Template> templates = new(StringComparer.Ordinal);

    /// <summary>The template of an address; null where there is no drawing for it.</summary>
    public Template? Find(string address)
    {
        if (templates.TryGetValue(address, out Template? known)) return known;
        return BuilderOf(address) is { } build ? templates.GetOrAdd(address, static (name, make) => new Template(name, make), build) : null;
    }

    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(Template)) && BuilderOf(address) != null;

    /// <summary>Reads the drawing on a worker, so that building a copy later takes no time. Mounts and who is only looked at come at once: nobody waits for them.</summary>
    public Task<object?> LoadAsync(string address, Type kind)
    {
        Template? template = Find(address);
        if (template == null || IsMount(address) || address == HeroFigure.Address) return Task.FromResult<object?>(template);
        return Worker.Run<object?>(() =>
        {
            if (IsWeapon(address)) GamePuppets.Library.Art.Find(address);
            else GamePuppets.Library.Find(FigureOf(address)!);
            return template;
        });
    }

    /// <summary>The figure that shows a row; several rows share one.</summary>
    internal static string? FigureOf(string address)
    {
        PuppetLibrary library = GamePuppets.Library;
        if (library.Resolve(address) != null) return address;
        return Figure.Find(library.Art, address)?.File;
    }

    private static Func<SceneObject>? BuilderOf(string address) => address == BattleUnitControl.PlayerPrefabName ? HeroTemplate.Build
        : address == HeroFigure.Address ? HeroTemplate.BuildFigure
        : IsWeapon(address) ? () => WeaponTemplate.Build(address)
        : IsMount(address) ? () => MountTemplate.Build(address)
        : IsUnit(address) ? () => UnitTemplate.Build(address)
        : null;

    private static bool IsWeapon(string address) =>
        address.StartsWith("battle_gear_weapon_", StringComparison.Ordinal) && GamePuppets.Library.Art.Has("weapon/" + address);

    private static bool IsMount(string address) =>
        address.StartsWith("mount_", StringComparison.Ordinal) && GamePuppets.Library.Art.Has("mount/" + address);

    private static bool IsUnit(string address) => address.StartsWith("unit_", StringComparison.Ordinal) && FigureOf(address) != null;
}
