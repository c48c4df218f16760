using System.Collections;
using System.Reflection;

namespace HammerHatch.Engine.Assets;

/// <summary>A fault in a content file.</summary>
public readonly record struct DataProblem(string File, int Line, string Text)
{
    public override string ToString() => $"{File}:{Line}: {Text}";
}

/// <summary>
/// All rows of all tables, read from JSON. A file holds lists of rows under the name of their type:
/// <c>{ "GearData": [ { "Name": "battle_gear_weapon_a_0001", … } ] }</c>. A property whose type is a row takes the name of one.
/// </summary>
public sealed class DataSet : IAssetSource
{
    private readonly Dictionary<Type, Dictionary<string, DataAsset>> rows = [];
    private readonly Dictionary<string, Type> types;
    private readonly List<DataAsset> inOrder = [];
    private readonly List<DataProblem> problems = [];

    /// <param name="assemblies">Where the row types are declared.</param>
    public DataSet(params Assembly[] assemblies)
    {
        types = assemblies.SelectMany(a => a.GetTypes())
            .Where(t => t.IsSubclassOf(typeof(DataAsset)) && !t.IsAbstract)
            .ToDictionary(t => t.Name, StringComparer.Ordinal);
    }

    /// <summary>Everything that was wrong in the files: unknown fields, names that lead nowhere, wrong types.</summary>
    public IReadOnlyList<DataProblem> Problems => problems;

    /// <summary>Whether values are held against what their properties say of them. The game does without, to start faster.</summary>
    public bool ChecksValues { get; init; }

    /// <summary>Every row in the order of the files.</summary>
    public IReadOnlyList<DataAsset> All => inOrder;

    /// <summary>Rows of one type in the order of their file.</summary>
    public IEnumerable<T> Rows<T>() where T : DataAsset => inOrder.OfType<T>();

    public T? Find<T>(string name) where T : DataAsset => Find(typeof(T), name) as T;

    /// <summary>Reads files together, so that their rows can refer to each other in any order.</summary>
    public void Read(IEnumerable<(string Name, byte[] Json)> files)
    {
        var values = new DataValues(this);
        var readers = files.Select(file => new DataFileReader(this, file.Name, file.Json, values)).ToList();
        foreach (DataFileReader reader in readers) reader.CreateRows();
        foreach (DataFileReader reader in readers) reader.FillRows();
        FillListsOfAllRows();
    }

    /// <summary>Adds a row made by code; false where its name is taken.</summary>
    public bool Add(DataAsset row)
    {
        Dictionary<string, DataAsset> table = rows.TryGetValue(row.GetType(), out var known) ? known : rows[row.GetType()] = new(StringComparer.Ordinal);
        if (!table.TryAdd(row.Name, row)) return false;
        inOrder.Add(row);
        return true;
    }

    internal Type? TypeOf(string name) => types.GetValueOrDefault(name);

    internal DataAsset? Find(Type type, string name)
    {
        if (rows.TryGetValue(type, out var table) && table.TryGetValue(name, out DataAsset? own)) return own;
        // A property may ask for a common base of several row types.
        foreach ((Type known, Dictionary<string, DataAsset> other) in rows)
            if (type.IsAssignableFrom(known) && other.TryGetValue(name, out DataAsset? row)) return row;
        return null;
    }

    private void FillListsOfAllRows()
    {
        foreach ((Type type, Dictionary<string, DataAsset> tables) in rows)
            foreach (PropertyInfo property in type.GetProperties().Where(p => p.IsDefined(typeof(AllRowsAttribute))))
                foreach (DataAsset table in tables.Values)
                    if (property.GetValue(table) == null) property.SetValue(table, ListOfAllRows(property.PropertyType));
    }

    private IList ListOfAllRows(Type type)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        Type kind = type.GetGenericArguments()[0];
        foreach (DataAsset row in inOrder)
            if (kind.IsInstanceOfType(row)) list.Add(row);
        return list;
    }

    internal void Report(DataProblem problem) => problems.Add(problem);

    bool IAssetSource.Has(string address, Type kind) => Find(kind, address) != null;

    Task<object?> IAssetSource.LoadAsync(string address, Type kind) => Task.FromResult<object?>(Find(kind, address));
}
