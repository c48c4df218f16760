/*
 * Runs the recipes that Implementations finds and saves a text only where it differs from the file
 * in the content folder.
 */
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Recipes;

/// <summary>Writes the tables that follow from recipes.</summary>
internal static class WriteCommand
{
    public static int Run(string[] args)
    {
        ContentFolder content = ContentFolder.Find();
        foreach (IRecipe recipe in Implementations.Of<IRecipe>())
        {
            string text = recipe.Write(content);
            // Read gives \n line endings, so a file that differs in these alone counts as
            // unchanged; a missing file reads as empty.
            bool isNew = text != RecipeFiles.Read(content, recipe);
            if (isNew) Save(content.PathOf(recipe.File), text);
            Console.WriteLine($"{recipe.File} {(isNew ? "written" : "unchanged")}");
        }
        return 0;
    }

    private static void Save(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
