namespace HammerHatch.Engine.Assets;

/// <summary>
/// A row of a table or a configuration: one instance per name, compared by identity. Rows refer to each other directly.
/// </summary>
public abstract class DataAsset
{
    /// <summary>The row's name, its key in every other table and in saves.</summary>
    public string Name { get; set; } = "";

    /// <summary>File and line that it was read from; "" for rows made by code.</summary>
    public string Origin { get; internal set; } = "";

    /// <summary>Brings derived values up to date, once all rows of all tables are read and refer to each other.</summary>
    public virtual void InitializeRuntime() { }

    public override string ToString() => Name;
}
