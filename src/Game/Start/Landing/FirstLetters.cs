using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>
/// Has letters painted while the loading picture is up. Else a page that shows a text for the first time asks for dozens at once, and on a
/// busy machine some of them come a moment late.
/// </summary>
internal static class FirstLetters
{
    /// <summary>Sizes in which most is written: on buttons and in headings with a line around the letters, and without. More would be felt at the start.</summary>
    private static readonly float[] Lined = [34, 46], Plain = [34, 36, 38];

    public static void Paint(FontAsset font)
    {
        if (!Pictures.CanPrepare) return;
        // Six sentences hold nearly all letters of an alphabet, and the commonest characters of the others.
        string text = "0123456789" + string.Concat(Enumerable.Range(1, UILanding.HintCount)
            .Select(static hint => LocalizationResolver.GetLocalization(string.Create(CultureInfo.InvariantCulture, $"{UILanding.HintPrefix}{hint:000}"))));
        var list = new DrawList();
        foreach (float size in Lined) Write(size, TextKit.LineWidth(size));
        foreach (float size in Plain) Write(size, 0);
        Pictures.Prepare(list).Forget();

        void Write(float size, float line) => UiSystem.Text.Layout(text, new TextStyle(font.Name, LocalizationControl.GetActiveLanguageCode(), size, line))
            .Draw(list, Matrix3x2.Identity, Rgba.White, line > 0 ? KitColors.Ink : default, line > 0 ? Vector2.One : default);
    }
}
