/*
 * Looks for names that lead nowhere, in four passes: audio rows without a sound file, texts in the
 * table files, address fields of the loaded rows, and texts in the built program. Form decides
 * which loose texts count as names, Exists looks a name up by its beginning, and AddressesIn
 * collects the addresses of a row by reflection. A new kind of name therefore needs its beginning
 * in Form, and in Exists and FileOf too if their default case does not suit it.
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>Drawings, sounds and effects that tables or the program name are there. Their names are known by how they begin.</summary>
public sealed partial class NamesExist : IContentCheck
{
    /// <summary>Names in the program that begin so and are none: values of the mixer, a place on a figure, an older address.</summary>
    private static readonly string[] NoNames = ["bgm_volume", "amb_volume", "sfx_volume", "bgm_cutoff", "vfx_movement_point", "vfx_ui_flyer"];

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        CheckedGame game = CheckedGame.Of(content);
        HashSet<string> sounds = [.. content.Files("sounds", ".json").Concat(content.Files("music", ".json")).Select(static file => file.Title)];
        // A group with clips needs no sound file of its own; an empty group and any other row need
        // one titled like the row.
        foreach (AudioData row in game.Tables.Rows<AudioData>())
            if (row is not AudioGroupData { clips.Count: > 0 } && !sounds.Contains(row.Name)) yield return row.Problem("has no sound in 'sounds' or 'music'");
        // The raw files are read here, not the rows, because only they give the line. A sound's
        // file title is accepted even without an audio row.
        foreach (ContentFile file in content.Files("tables", ".json"))
            foreach ((string text, int line) in JsonTexts.In(file.ReadBytes()))
                if (Form().IsMatch(text) && !Exists(game, text) && !sounds.Contains(text)) yield return new DataProblem(file.Name, line, $"names '{text}', which does not exist");

        foreach (DataAsset row in game.Tables.All)
            foreach (string address in AddressesIn(row))
                if (!game.Has(address)) yield return row.Problem($"names '{address}', which does not exist");

        // A text such as 'icon_gear_' fits Form but may be only the beginning of a name put
        // together at run time, so a last '_' rules it out. The built program gives no line, hence
        // 0.
        foreach (string text in ProgramTexts.OfGame())
            if (Form().IsMatch(text) && text[^1] != '_' && !NoNames.Contains(text) && !Exists(game, text)) yield return new DataProblem(FileOf(text), 0, $"is missing: the program names '{text}'");
    }

    /// <summary>Sounds and effects are played by their rows.</summary>
    private static bool Exists(CheckedGame game, string name) => name.Split('_')[0] switch
    {
        "vfx" => game.Tables.Find<VFXData>(name) != null,
        "sfx" or "sfxgroup" or "bgm" or "amb" => game.Tables.Find<AudioData>(name) != null,
        _ => game.Has(name),
    };

    /// <summary>What stands in the fields for addresses, those of things within the row included.</summary>
    private static IEnumerable<string> AddressesIn(object thing)
    {
        foreach (PropertyInfo field in thing.GetType().GetProperties())
        {
            // An indexer has to go, since GetValue without an index would throw on it.
            if (!field.CanWrite || field.GetIndexParameters().Length > 0 || field.PropertyType.IsPrimitive) continue;
            object? value = field.GetValue(thing);
            bool isAddress = field.IsDefined(typeof(AddressAttribute));
            // A string is itself a sequence of chars, so it is kept whole; other sequences are
            // walked one by one, and a mark on a list holds for each string in it.
            foreach (object? one in value is IEnumerable many and not string ? many.Cast<object?>() : [value])
            {
                // Another row is not entered, so rows that refer to each other cannot send this
                // round in circles. Plain objects of the game's assembly are entered with no such
                // guard and must not lead back to themselves.
                if (one is string { Length: > 0 } text && isAddress) yield return text;
                else if (one is AssetReference { IsValid: true } address) yield return address.ToString();
                else if (one is not (null or string or DataAsset) && one.GetType() is { IsClass: true } kind && kind.Assembly == typeof(GameTables).Assembly)
                    foreach (string inner in AddressesIn(one)) yield return inner;
            }
        }
    }

    /// <summary>Where one would look for it.</summary>
    private static string FileOf(string name) => name.Split('_')[0] switch
    {
        "icon" => $"art/icon/{name}.svg",
        "pic" => $"art/ui/{name}.svg",
        "fx" => $"art/fx/{name}.svg",
        "vfx" => "tables/effects",
        _ when name.Contains('/') => $"art/{name}.svg",
        _ => "tables/audio",
    };

    /// <summary>
    /// The whole text must fit, in lower case: 'icon_sword' and 'land/a/b_1' do, 'Icon_Sword' and
    /// 'see icon_sword' do not.
    /// </summary>
    [GeneratedRegex("^((icon|pic|fx|vfx|sfx|sfxgroup|bgm|amb)_[a-z0-9_]+|land/[a-z_]+/[a-z0-9_]+)$")]
    private static partial Regex Form();
}
