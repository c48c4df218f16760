using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Recipes;

/// <summary>
/// A table that follows from a few rules instead of being typed. `workbench write` finds every class with this interface by itself,
/// and `workbench check` tells when a file is no longer what its recipe writes.
/// </summary>
public interface IRecipe
{
    /// <summary>Name of the file in the content folder.</summary>
    string File { get; }

    /// <summary>The whole text of the file.</summary>
    /// <param name="content">For recipes that read another file.</param>
    string Write(ContentFolder content);
}

internal static class RecipeFiles
{
    /// <summary>The text that lies in the folder now; empty where there is no file.</summary>
    public static string Read(ContentFolder content, IRecipe recipe)
    {
        string path = content.PathOf(recipe.File);
        return File.Exists(path) ? File.ReadAllText(path).ReplaceLineEndings("\n") : "";
    }
}
