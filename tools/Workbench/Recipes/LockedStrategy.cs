/*
 * Takes the plain document and the key from the settings, encrypts the one with the other and cuts
 * the result into lines of at most 100 characters.
 */
using HammerHatch.Engine.Content;
using HammerHatch.Sdk;

namespace HammerHatch.Workbench.Recipes;

/// <summary>The publisher's strategy as the game ships it: the plain document, locked.</summary>
public sealed class LockedStrategy : IRecipe
{
    public const string Plain = "sdk/strategy.json";

    private const int LineLength = 100;

    public string File => "config/" + KVDText.StrategyFile + KVDText.AndroidMax + ".txt";

    public string Write(ContentFolder content)
    {
        string key = KVJson.Read<KVSettings>(System.IO.File.ReadAllText(content.PathOf("sdk/settings.json")))?.strategyKey ?? "";
        // Line endings become \n first, so what gets encrypted does not depend on how the checkout
        // stores them.
        string locked = KVUtil.Encrypt(System.IO.File.ReadAllText(content.PathOf(Plain)).ReplaceLineEndings("\n"), key);
        return string.Join('\n', locked.Chunk(LineLength).Select(line => new string(line))) + "\n";
    }
}
