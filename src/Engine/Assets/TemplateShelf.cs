using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Assets;

/// <summary>The templates of the program, by address.</summary>
public sealed class TemplateShelf : IAssetSource
{
    private readonly Dictionary<string, Template> templates = new(StringComparer.Ordinal);

    public IEnumerable<Template> All => templates.Values;

    /// <summary>Registers a way to build a tree; two of one address are a coding mistake.</summary>
    public void Add(string address, Func<SceneObject> build) => templates.Add(address, new Template(address, build));

    /// <summary>Adds something to each copy that the template of an address builds from now on.</summary>
    public void Extend(string address, Action<SceneObject> add)
    {
        Func<SceneObject> build = templates[address].Build;
        templates[address] = new Template(address, () =>
        {
            SceneObject built = build();
            add(built);
            return built;
        });
    }

    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(Template)) && templates.ContainsKey(address);

    public Task<object?> LoadAsync(string address, Type kind) => Task.FromResult<object?>(templates.GetValueOrDefault(address));
}
