using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>One of the game's fonts and where it may be found.</summary>
/// <param name="Name">What it is called in messages.</param>
/// <param name="File">Path below the folder of fetched packages, or a path of the operating system.</param>
/// <param name="Index">Which font of a collection.</param>
/// <param name="Families">Its name among the fonts of the operating system, then what may stand in for it, best first.</param>
/// <param name="Fatten">Width of a line drawn around its letters, as a share of the size: makes lighter fonts match the heavy Latin one.</param>
/// <param name="IsCode">Set in normal weight, and each sign as it is: no letters joined into others.</param>
internal sealed record FontFile(string Name, string File, int Index, string[] Families, float Fatten = 0, bool IsCode = false);

/// <summary>The fonts that the game is set in, by language. None is part of the program: `./play` fetches them.</summary>
internal static class FontFiles
{
    private const string Packages = "node_modules/@expo-google-fonts/";
    private const string Cjk = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";

    /// <summary>Latin, Cyrillic and Vietnamese letters, and the digits of every language, so that numbers look the same everywhere.</summary>
    public static readonly FontFile Latin = new("Nunito", Packages + "nunito/900Black/Nunito_900Black.ttf", 0, ["Nunito", "Segoe UI", "Avenir Next", "Noto Sans", "DejaVu Sans"]);

    private static readonly FontFile Code = new("JetBrains Mono", Packages + "jetbrains-mono/400Regular/JetBrainsMono_400Regular.ttf", 0, ["JetBrains Mono", "Consolas", "Menlo", "Noto Sans Mono", "DejaVu Sans Mono"], IsCode: true);
    private static readonly FontFile Thai = new("Mitr", Packages + "mitr/600SemiBold/Mitr_600SemiBold.ttf", 0, ["Mitr", "Leelawadee UI", "Thonburi"]);
    private static readonly FontFile Japanese = new("M PLUS Rounded 1c", Packages + "m-plus-rounded-1c/800ExtraBold/MPLUSRounded1c_800ExtraBold.ttf", 0, ["Rounded Mplus 1c", "Yu Gothic UI", "Hiragino Sans"]);
    private static readonly FontFile Korean = new("NanumSquareRound", "/usr/share/fonts/truetype/nanum/NanumSquareRoundEB.ttf", 0, ["NanumSquareRound", "Malgun Gothic", "Apple SD Gothic Neo"], 0.02f);
    private static readonly FontFile RareJapanese = new("Noto Sans CJK JP", Cjk, 0, ["Noto Sans CJK JP"], 0.02f);
    private static readonly FontFile RareKorean = new("Noto Sans CJK KR", Cjk, 1, ["Noto Sans CJK KR"], 0.02f);
    private static readonly FontFile Simplified = new("Noto Sans CJK SC", Cjk, 2, ["Noto Sans CJK SC", "Microsoft YaHei UI", "PingFang SC"], 0.02f);
    private static readonly FontFile Traditional = new("Noto Sans CJK TC", Cjk, 3, ["Noto Sans CJK TC", "Microsoft JhengHei UI", "PingFang TC"], 0.02f);

    /// <summary>Stands for a language where a text is set with letters of one width: keys, values, lines of a log.</summary>
    public const string CodeScript = "code";

    /// <summary>The fonts of a language in the order in which it uses them. The last ones serve names and words of other languages.</summary>
    public static FontFile[] Of(string language) => language switch
    {
        "ja" => [Latin, Japanese, RareJapanese, Korean, Thai],
        "ko" => [Latin, Korean, RareKorean, Thai],
        "zhs" => [Latin, Simplified, Korean, Thai],
        "zht" => [Latin, Traditional, Korean, Thai],
        CodeScript => [Code, Latin, Thai, Simplified, Korean],
        _ => [Latin, Thai, Korean, Simplified],
    };

    /// <summary>The folder ".fonts" beside the program or above it, or null.</summary>
    public static string? FindFolder()
    {
        for (DirectoryInfo? at = new(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            string folder = Path.Combine(at.FullName, ".fonts");
            if (Directory.Exists(folder)) return folder;
        }
        return null;
    }

    /// <summary>Opens a font by its file, else by its name among those of the operating system; null where it is missing.</summary>
    public static SKTypeface? Open(FontFile font, string? folder)
    {
        string path = Path.IsPathRooted(font.File) || folder == null ? font.File : Path.Combine(folder, font.File);
        if (File.Exists(path) && SKTypeface.FromFile(path, font.Index) is { } face) return face;
        foreach (string family in font.Families)
        {
            SKTypeface? match = SKFontManager.Default.MatchFamily(family, font.IsCode ? SKFontStyle.Normal : SKFontStyle.Bold);
            if (match != null && match.FamilyName.StartsWith(family, StringComparison.OrdinalIgnoreCase)) return match;
            match?.Dispose();
        }
        return null;
    }
}
