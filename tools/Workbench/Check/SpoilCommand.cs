using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

internal static class SpoilCommand
{
    public static int Run(ContentFolder content, string[] only)
    {
        string copy = Directory.CreateTempSubdirectory("spoil-").FullName;
        try
        {
            foreach (string folder in Directory.EnumerateDirectories(content.Root))
                if (Path.GetFileName(folder) is not "tables" and not "config" and { } name) Directory.CreateSymbolicLink(Path.Combine(copy, name), folder);
            List<ContentFile> files = [.. content.Files("tables", ".json"), .. content.Files("config", ".json")];
            foreach (ContentFile file in files)
            {
                string path = Path.Combine(copy, file.Name);
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.Copy(file.Path, path);
            }
            IContentCheck[] checks = [new TablesAreSound(), new GameStarts(), .. Implementations.Of<IContentCheck>().Where(check => check is not (TablesAreSound or GameStarts or RecipesAreWritten or LanguagesMatchEnglish or LettersAreInTheFonts or DrawingsFollowTheRules or StrategyIsSound or JsonFilesParse or DrawingsHaveTheirOwnNames or MountsCarryRiders))];
            int all = 0, unnoticed = 0;
            foreach (ContentFile file in files.Where(file => only.Length == 0 || only.Any(file.Name.Contains)))
            {
                string path = Path.Combine(copy, file.Name);
                foreach (Spoiled spoiled in Spoiling.Of(file))
                {
                    all++;
                    File.WriteAllText(path, spoiled.Json);
                    var spoiledContent = new ContentFolder(copy);
                    using IDisposable reading = Faults.ReadInEnglish(static (_, _) => { });
                    string? told = checks.SelectMany(check => check.Find(spoiledContent)).FirstOrDefault().Text;
                    if (told == null) unnoticed++;
                    Console.WriteLine($"{(told == null ? "UNNOTICED" : "told")}\t{file.Name}\t{spoiled.Where}\t{spoiled.Kind}\t{spoiled.Row}\t{spoiled.Was}\t{told}");
                }
                File.Copy(file.Path, path, overwrite: true);
            }
            Console.WriteLine($"spoil: {all} mistakes, {unnoticed} unnoticed");
            return unnoticed == 0 ? 0 : 1;
        }
        finally { Directory.Delete(copy, recursive: true); }
    }
}
