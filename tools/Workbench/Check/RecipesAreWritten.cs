/*
 * Compares what each recipe writes now with what RecipeFiles reads for it, line by line, and
 * yields at most one problem per recipe, at the first line that differs.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Workbench.Recipes;

namespace HammerHatch.Workbench.Check;

/// <summary>Tables that follow from recipes are what the recipes write now.</summary>
public sealed class RecipesAreWritten : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        foreach (IRecipe recipe in Implementations.Of<IRecipe>())
        {
            string[] wanted = recipe.Write(content).Split('\n'), found = RecipeFiles.Read(content, recipe).Split('\n');
            // Past the end of the shorter text ElementAtOrDefault gives null, so a surplus line
            // differs even if it is empty. The default is -1 because 0 is a real index.
            int line = Enumerable.Range(0, Math.Max(wanted.Length, found.Length)).FirstOrDefault(i => wanted.ElementAtOrDefault(i) != found.ElementAtOrDefault(i), -1);
            if (line >= 0) yield return new DataProblem(recipe.File, line + 1, "differs from its recipe: change the recipe and run 'workbench write'");
        }
    }
}
