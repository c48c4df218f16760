using System.Text.RegularExpressions;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.World;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// No drawing, sound or effect lies about that nobody sees or hears. Something is named by the program, a table or a clip: as it stands,
/// or by its beginning or its end, which they complete.
/// </summary>
public sealed partial class ContentIsNamed : IContentCheck
{
    /// <summary>Beginnings and ends that say too little: everything of a kind has them.</summary>
    private static readonly HashSet<string> TooShort = new(StringComparer.Ordinal) { "icon_", "pic_", "slot_", "fx_", "vfx_", "sfx_" };

    /// <summary>What only the gallery and tests show: kinds of effects that the game can play, though no row needs them now.</summary>
    private static readonly HashSet<string> Shown = new(StringComparer.Ordinal)
    {
        "vfx_unit_pieces", "vfx_laser", "vfx_range", "vfx_range_line", "vfx_range_sector", "vfx_throw", "vfx_egg_shell",
    };

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        Names program = new(ProgramTexts.OfAll()), all = new(ProgramTexts.OfAll().Concat(JsonTexts.Of(content, "tables", "config", "anim")));
        foreach (ContentFile drawing in content.Files("art", ".svg"))
            if (!all.Has(drawing.Title) && !all.HasWord(IconOf(drawing.Title))) yield return new DataProblem(drawing.Name, 1, "is a drawing that nothing shows");

        DataSet tables = CheckedGame.Of(content).Tables;
        HashSet<string> named = [.. NamedByRows(content)];
        foreach (DataAsset row in tables.All)
            if (row is AudioData or VFXData or ParticleStyle && !program.Has(row.Name) && !named.Contains(row.Name) && !Shown.Contains(row.Name))
                yield return row.Problem(row is AudioData ? "is a sound that nobody hears" : "is an effect that nobody sees");

        Names music = new(JsonTexts.Of(content, "tables", "sounds", "music"));
        foreach (ContentFile recipe in content.Files("sounds", ".json").Concat(content.Files("music", ".json")))
            if (!music.HasWord(recipe.Title)) yield return new DataProblem(recipe.Name, 1, "is a sound that no table names");
    }

    /// <summary>Of whom an icon is: the program puts "icon_" before the name of a row.</summary>
    private static string IconOf(string drawing) => drawing.StartsWith("icon_", StringComparison.Ordinal) ? drawing["icon_".Length..] : drawing;

    /// <summary>What rows and clips name; their own names do not count.</summary>
    private static IEnumerable<string> NamedByRows(ContentFolder content) =>
        new[] { "tables", "config", "anim" }.SelectMany(subject => content.Files(subject, ".json"))
            .SelectMany(static file => JsonTexts.In(file.ReadBytes(), except: nameof(DataAsset.Name))).Select(static text => text.Text);

    private sealed class Names
    {
        private readonly HashSet<string> words = new(StringComparer.Ordinal);
        private readonly HashSet<string> beginnings = new(StringComparer.Ordinal), ends = new(StringComparer.Ordinal);

        public Names(IEnumerable<string> texts)
        {
            foreach (string text in texts)
                foreach (Match word in Word().Matches(text))
                {
                    words.Add(word.Value);
                    if (TooShort.Contains(word.Value)) continue;
                    if (word.Value[^1] == '_') beginnings.Add(word.Value);
                    if (word.Value[0] == '_') ends.Add(word.Value);
                }
        }

        public bool HasWord(string name) => words.Contains(name);

        public bool Has(string name) => words.Contains(name) || Array.Exists([.. beginnings], name.StartsWith) || Array.Exists([.. ends], name.EndsWith);
    }

    [GeneratedRegex("[a-z0-9_]{3,}")]
    private static partial Regex Word();
}
