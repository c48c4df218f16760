/*
 * Turns the words of the command line into a PNG of the running game. Run sorts options from words
 * and chooses between one picture, through Take, and a sheet, through Sheet, which calls Take for
 * each cell. Take starts a fresh ShotGame, sets the language, lets the place's Go lead to the
 * wanted screen, waits and draws. Places are found by their interface and need no list here.
 * IOpensByName and IConfiguresGame mark those that stand for many names or need another
 * configuration.
 */
using System.Globalization;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Workbench.Shot.Places;
using SkiaSharp;

namespace HammerHatch.Workbench.Shot;

/// <summary>
/// Photographs the real game: "shot lobby out.png", "shot popup popup_item_info", "shot --all sheet.png". With "--language th" in
/// another language, with "--progress 40" after more levels, with "--at 3,8,15" that many seconds later, side by side. A place that
/// opens what is named shows all of it where nothing is named: "shot tunes". With "--tight" it also names the words that found no room.
/// </summary>
internal static class ShotCommand
{
    public const string Options = "--all --log --tight --language --progress --at --width";

    /// <summary>
    /// A cell of the sheet is 270 wide and 270 * 16 / 9 + 26 = 506 high, with the caption above the
    /// picture.
    /// </summary>
    private const int Width = 540, Columns = 8, SmallWidth = 270, Caption = 26;

    private static readonly TightWords Tight = new();

    private static readonly IShotPlace[] Places = [.. Implementations.Of<IShotPlace>().OrderBy(place => place.Name, StringComparer.Ordinal)];

    /// <summary>
    /// Returns 0 when the picture is written, 1 when a sheet has failed shots and 2 for an unknown
    /// language or place. An exception in a single shot is not caught here.
    /// </summary>
    public static int Run(string[] args)
    {
        // The gallery needs no running game, so it has a command of its own.
        if (args is ["gallery", .. var page]) return Gallery.GalleryCommand.Run(page.Any(word => word.EndsWith(".png", StringComparison.OrdinalIgnoreCase)) ? page : [.. page, "gallery.png"]);
        // Checked before any game starts, so a mistyped name costs no time. The comparison heeds
        // upper and lower case.
        if (Arguments.Text(args, "--language") is { } language && !Enum.TryParse<LanguageType>(language, out _))
        {
            Console.WriteLine($"shot: there is no language '{language}'. Languages: " + string.Join(", ", Enum.GetNames<LanguageType>()));
            return 2;
        }
        // A picture never waits for a drawing that a busy machine brings late.
        Worker.IsInline = true;
        string[] words = Words(args);
        bool all = args.Contains("--all");
        // The last word ending in .png is the file. Without one, "shot lobby" writes lobby.png and
        // "--all" writes shots.png.
        string output = words.LastOrDefault(word => word.EndsWith(".png", StringComparison.OrdinalIgnoreCase)) ?? (all ? "shots.png" : words.FirstOrDefault("shot") + ".png");
        // The file's name must go, or it would be taken for the place or one of its args.
        words = [.. words.Where(word => word != output)];
        if (!args.Contains("--log")) Log.ToConsole = false;
        Log.Written += static (line, _, kind) =>
        {
            // Keeps errors visible on the error stream when the log is silent; with "--log" the
            // console has them already, so they are not written twice.
            if (kind >= LogKind.Error && !Log.ToConsole) Console.Error.WriteLine(line);
        };
        if (all) return Sheet(output, args, Everything());

        if (words.Length == 0 || Array.Find(Places, place => place.Name == words[0]) is not { } wanted)
        {
            Console.WriteLine("shot <place> [out.png], or shot --all [out.png]. Places: " + string.Join(", ", Places.Select(place => place.Name)));
            return 2;
        }
        // Without a name the place is shown as a sheet, with one cell for each name; with one, as
        // in "tunes 2002", it goes on to a single picture.
        if (words.Length == 1 && wanted is IOpensByName several) return Sheet(output, args, [.. several.Names().Select(name => (name, wanted, new[] { name }))]);
        using SKBitmap picture = Take(wanted, words[1..], args, Arguments.Number(args, "--width", Width));
        Write(picture, output);
        return 0;
    }

    /// <summary>
    /// Lists the ordinary places with their moments first, then the names of the places that open
    /// by name. A name that is some place's Popup is skipped, because that place shows it better
    /// prepared.
    /// </summary>
    private static (string Name, IShotPlace Place, string[] Args)[] Everything() =>
    [
        .. Places.Where(place => place is not IOpensByName).SelectMany(static place =>
            place.Moments.Select(moment => (place.Name + " " + moment, place, moment.Split(' '))).Prepend((place.Name, place, []))),
        .. Places.OfType<IOpensByName>().SelectMany(place => place.Names().Where(name => !Places.Any(own => own.Popup == name)).Select(name => (name, (IShotPlace)place, new[] { name }))),
    ];

    private static int Sheet(string output, string[] args, (string Name, IShotPlace Place, string[] Args)[] shots)
    {
        // The rows are rounded up: 17 shots in 8 columns give (17 + 7) / 8 = 3.
        int height = SmallWidth * 16 / 9 + Caption, rows = (shots.Length + Columns - 1) / Columns, faults = 0;
        using var sheet = new SKBitmap(Columns * (SmallWidth + 8), rows * (height + 8));
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 18);
        canvas.Clear(new SKColor(0xFF2E1635));
        for (int i = 0; i < shots.Length; i++)
        {
            // Cells are 8 apart, with a margin of 4. Shot 9 is in column 1 and row 1, so x is 278
            // + 4 = 282 and y is 514 + 4 = 518.
            float x = i % Columns * (SmallWidth + 8) + 4, y = i / Columns * (height + 8) + 4;
            // Drawn before the attempt, so a shot that fails still leaves its name over an empty
            // cell.
            canvas.DrawText(shots[i].Name, x, y + 18, SKTextAlign.Left, font, paint);
            try
            {
                using SKBitmap picture = Take(shots[i].Place, shots[i].Args, args, SmallWidth);
                canvas.DrawBitmap(picture, x, y + Caption, SKSamplingOptions.Default);
                Console.WriteLine(shots[i].Name);
            }
            catch (Exception exception)
            {
                // One failure must not cost the whole sheet: it is counted and reported, and the
                // next shot goes on. The count decides the exit code.
                faults++;
                Console.Error.WriteLine($"{shots[i].Name}: {exception.Message}");
            }
        }
        Write(sheet, output);
        return faults > 0 ? 1 : 0;
    }

    /// <summary>
    /// The caller owns the returned picture and must dispose of it; the game and the renderer end
    /// with this method.
    /// </summary>
    private static SKBitmap Take(IShotPlace place, string[] words, string[] args, int width)
    {
        // "--progress" wins over the place's own number. The same value goes to the game and to
        // the gear, so the two fit together.
        int levelsWon = Arguments.Number(args, "--progress", place.ProgressFor(words));
        using var game = new ShotGame(levelsWon, config => (place as IConfiguresGame)?.Configure(config), () => GearStock.Dress(levelsWon));
        if (Arguments.Text(args, "--language") is { } code && Enum.TryParse(code, out LanguageType language))
        {
            Task<bool> change = LocalizationControl.ApplyRuntimeLanguageOverride(language);
            // The language must be loaded before Go, so that the place opens its texts in it.
            game.Until(() => change.IsCompleted, "the language is loaded");
        }
        place.Go(game, words);
        using var renderer = new SoftRenderer();
        // The numbers use a point for decimals whatever the machine's culture, since the comma
        // separates the times.
        float[] times = [.. Arguments.Text(args, "--at")?.Split(',').Select(time => float.Parse(time, CultureInfo.InvariantCulture)) ?? [place.BestMoment(words)]];
        if (times.Length == 1)
        {
            game.Wait(times[0]);
            SKBitmap single = renderer.Draw(game.Picture(), width);
            // Reads the words from the game as it stands in the picture, so it must come before
            // the game is disposed of.
            if (args.Contains("--tight")) Tight.Print(string.Join(' ', words.Prepend(place.Name)), game);
            return single;
        }

        var row = new SKBitmap(width * times.Length, width * 16 / 9);
        using var canvas = new SKCanvas(row);
        for (int i = 0; i < times.Length; i++)
        {
            // The times count from the end of Go, but Wait goes on from the last picture, so only
            // the difference is waited: 3,8,15 becomes 3, 5 and 7. They must therefore be given in
            // rising order.
            game.Wait(times[i] - (i == 0 ? 0 : times[i - 1]));
            using SKBitmap picture = renderer.Draw(game.Picture(), width);
            canvas.DrawBitmap(picture, i * width, 0, SKSamplingOptions.Default);
        }
        return row;
    }

    internal static void Write(SKBitmap picture, string path)
    {
        PictureShot.Save(picture, path);
        Console.WriteLine(Path.GetFullPath(path));
    }

    /// <summary>What is neither an option nor its value.</summary>
    private static string[] Words(string[] args)
    {
        var words = new List<string>();
        for (int i = 0; i < args.Length; i++)
        {
            // An option that is not one of these three flags takes the next word as its value:
            // "--progress 40 lobby" leaves only "lobby". A new flag without a value must be added
            // here, or it swallows the word after it.
            if (!args[i].StartsWith("--", StringComparison.Ordinal)) words.Add(args[i]);
            else if (args[i] is not ("--all" or "--log" or "--tight")) i++;
        }
        return [.. words];
    }
}

/// <summary>A place that opens whatever is named; on the sheet it stands for all of them.</summary>
internal interface IOpensByName : IShotPlace
{
    /// <summary>
    /// Each name is passed to Go as its only word when the sheet is made, and also serves as the
    /// caption.
    /// </summary>
    IEnumerable<string> Names();
}

/// <summary>A place that needs another configuration than players have.</summary>
internal interface IConfiguresGame
{
    /// <summary>
    /// Handed to the ShotGame when it is created, so the change is in force before Go begins.
    /// </summary>
    void Configure(GameConfigAsset config);
}
