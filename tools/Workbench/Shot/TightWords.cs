using System.Globalization;

namespace HammerHatch.Workbench.Shot;

/// <summary>Finds what another language makes too long: words that had to shrink, that were cut or leave their place, keys without words.</summary>
internal sealed class TightWords
{
    /// <summary>Letters below this share of their intended height look poor beside their neighbours.</summary>
    private const float SmallestShare = 0.72f;

    /// <summary>Pixels that a text may leave its place by before anybody sees it.</summary>
    private const float Slack = 6;

    private readonly HashSet<string> told = new(StringComparer.Ordinal);

    /// <summary>Prints what is seen for the first time.</summary>
    public void Print(string place, ShotGame game)
    {
        foreach (Scene scene in game.Program.Runtime.Scenes.All)
            foreach (SceneObject root in scene.Roots) Walk(place, root);
    }

    private void Walk(string place, SceneObject node)
    {
        if (!node.Exists() || !node.ActiveInHierarchy) return;
        if (node.Get<Label>() is { Text.Length: > 0 } label && Fault(label) is { } fault && told.Add(label.Text))
            Console.WriteLine($"  {place} / {node.Parent?.Name}/{node.Name}: {fault}: {label.Text}");
        foreach (SceneObject child in node.Children) Walk(place, child);
    }

    private static string? Fault(Label label)
    {
        // Numbers that fly up from a blow have no place of their own.
        if (label.DrawnSize <= 0 || label.Object.Parent?.Name == "motion") return null;
        if (label.Text.IndexOf(':') is > 0 and var colon && colon < label.Text.Length - 1 && char.IsAsciiLetterLower(label.Text[colon + 1])) return "a key";
        Vector2 over = label.DrawnRoom - label.Rect.Size;
        if (label.CutsWord) return "a word is cut";
        if (over.X > Slack) return string.Create(CultureInfo.InvariantCulture, $"{over.X:0} too wide");
        float share = label.DrawnSize / label.Size;
        return share < SmallestShare ? string.Create(CultureInfo.InvariantCulture, $"{share:0%} of its size") : null;
    }
}
