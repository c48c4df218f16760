using System.Text.RegularExpressions;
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
        foreach (ContentFile file in content.Files("tables", ".json"))
            foreach ((string text, int line) in JsonTexts.In(file.ReadBytes()))
                if (Form().IsMatch(text) && !game.Has(text)) yield return new DataProblem(file.Name, line, $"names '{text}', which does not exist");

        foreach (string text in ProgramTexts.OfGame())
            if (Form().IsMatch(text) && text[^1] != '_' && !NoNames.Contains(text) && !game.Has(text)) yield return new DataProblem(FileOf(text), 0, $"is missing: the program names '{text}'");
    }

    /// <summary>Where one would look for it.</summary>
    private static string FileOf(string name) => name[..name.IndexOf('_')] switch
    {
        "icon" => $"art/icon/{name}.svg",
        "pic" => $"art/ui/{name}.svg",
        "fx" => $"art/fx/{name}.svg",
        "vfx" => "tables/effects",
        _ => "tables/audio",
    };

    [GeneratedRegex("^(icon|pic|fx|vfx|sfx|sfxgroup|bgm|amb)_[a-z0-9_]+$")]
    private static partial Regex Form();
}
