using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>A drawing is asked for by its name alone, whatever its folder. Only the lands repeat names: each has its sky.</summary>
public sealed class DrawingsHaveTheirOwnNames : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        var seen = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (ContentFile file in content.Files("art", ".svg"))
        {
            if (file.Title.Any(letter => !char.IsAsciiLetterLower(letter) && !char.IsAsciiDigit(letter) && letter != '_'))
                yield return new DataProblem(file.Name, 1, "names of drawings have small letters, digits and '_' only");
            if (file.Name.StartsWith("art/land/", StringComparison.Ordinal)) continue;
            if (!seen.TryAdd(file.Title, file.Name)) yield return new DataProblem(file.Name, 1, $"has the same name as {seen[file.Title]}");
        }
    }
}
