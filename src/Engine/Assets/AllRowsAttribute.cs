namespace HammerHatch.Engine.Assets;

/// <summary>
/// On a list of rows: where a file leaves the list out, it holds all rows of that kind in the order of the files. New rows then
/// need no second entry.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AllRowsAttribute : Attribute;
