using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Engine.Runtime;

/// <summary>
/// Remembers what was asked for lately, in two generations: what the older one is still asked for moves to the younger, the rest falls
/// away with it.
/// </summary>
/// <param name="mostInGeneration">Entries after which a new generation begins.</param>
public sealed class RecentMemory<TKey, TValue>(int mostInGeneration, IEqualityComparer<TKey>? comparer = null) where TKey : notnull
{
    private Dictionary<TKey, TValue> young = new(comparer), old = new(comparer);

    public bool TryGet(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        if (young.TryGetValue(key, out value)) return true;
        if (!old.TryGetValue(key, out value)) return false;
        Add(key, value);
        return true;
    }

    /// <summary>The same for a key in another form, such as letters that are no string yet. The comparer must know that form.</summary>
    public bool TryGetBy<TForm>(TForm form, [MaybeNullWhen(false)] out TValue value) where TForm : notnull, allows ref struct
    {
        if (young.GetAlternateLookup<TForm>().TryGetValue(form, out value)) return true;
        if (!old.GetAlternateLookup<TForm>().TryGetValue(form, out TKey? key, out value)) return false;
        Add(key, value);
        return true;
    }

    public void Add(TKey key, TValue value)
    {
        if (young.Count >= mostInGeneration)
        {
            (young, old) = (old, young);
            young.Clear();
        }
        young[key] = value;
    }

    public void Clear()
    {
        young.Clear();
        old.Clear();
    }
}
