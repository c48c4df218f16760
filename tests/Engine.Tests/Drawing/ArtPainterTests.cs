/*
 * Paints drawings with ArtPainter and SoftRenderer and looks at what comes out. The first test
 * goes through the game's own art and asks only that each picture can be painted and isn't empty.
 * The second writes a small SVG and a palette, draws it at one pixel per unit and checks single
 * pixels against places worked out from the drawing.
 */
using System.Collections.Concurrent;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Drawing;

public sealed class ArtPainterTests
{
    [Fact]
    public void Every_drawing_of_the_game_can_be_painted_and_shows_something()
    {
        var art = new ArtLibrary(ContentFolder.Find().PathOf("art"));
        // The drawings are painted on several threads at once, so the faults need a collection
        // that bears it.
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(art.Files, name =>
        {
            ArtFile file = art.Find(name)!;
            // Parts are painted one by one and then the whole drawing, since a part may fail or be
            // empty where the whole is not.
            foreach (ArtPicture picture in file.Parts.Where(part => !part.IsEmpty).Select(part => file.Picture(part.Id)).Append(file.Picture()))
                try
                {
                    if (new ArtPainter(picture).Bounds.IsEmpty) faults.Add($"{picture.Key} is empty");
                }
                catch (FormatException fault) { faults.Add(fault.Message); }
        });
        Assert.Empty(faults);
    }

    [Fact]
    public void Shapes_gradients_and_transforms_land_where_the_drawing_says()
    {
        string folder = Directory.CreateTempSubdirectory("art").FullName;
        // The word main in braces in the drawing stands for a palette colour; asking for leaf must
        // give green, not the blue of none.
        File.WriteAllText(Path.Combine(folder, "palettes.json"), """{ "element": { "none": { "main": "#102030" }, "leaf": { "main": "#00FF00" } } }""");
        // The hidden mask would cover everything in white if it were painted, so each dark or
        // coloured pixel below also shows that it was left out.
        File.WriteAllText(Path.Combine(folder, "test.svg"), """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
              <defs><linearGradient id="g" x1="0%" x2="100%"><stop offset="0" stop-color="#f00"/><stop offset="1" stop-color="#00f"/></linearGradient>
              <linearGradient id="u" gradientUnits="userSpaceOnUse" x1="70" x2="110"><stop offset="0" stop-color="#f00"/><stop offset="1" stop-color="#00f"/></linearGradient></defs>
              <g id="body" data-pivot="50,50" transform="translate(50 0)"><rect width="40" height="40" fill="{main}"/></g>
              <g id="mask" data-pivot="0,0" display="none"><path d="M0 0 H100 V100 H0Z" fill="#fff"/></g>
              <rect x="0" y="50" width="100" height="20" fill="url(#g)"/>
              <g opacity=".5"><circle cx="20" cy="20" r="10" fill="#fff"/><circle cx="24" cy="20" r="10" fill="#fff"/></g>
              <rect x="70" y="72" width="10" height="10" fill="url(#u)"/>
              <line x1="10" y1="90" x2="90" y2="90" stroke="#ff0" stroke-width="8"/>
            </svg>
            """);
        ArtFile file = new ArtLibrary(folder).Find("test", "leaf")!;
        // The folder goes before anything is drawn, so the pictures must not need their files any
        // more.
        Directory.Delete(folder, true);
        using var renderer = new SoftRenderer();

        using SKBitmap whole = Draw(file.Picture()), part = Draw(file.Picture("body"));

        // The rectangle is moved by 50 and so covers 50 to 90 across. At (5, 45) there is nothing,
        // and the ground is black.
        Assert.Equal("#ff00ff00 #ff000000", $"{whole.GetPixel(70, 20)} {whole.GetPixel(5, 45)}");
        // A part drawn alone keeps its place in the drawing, while the gradient bar at (50, 60) is
        // gone.
        Assert.Equal("#ff00ff00 #ff000000", $"{part.GetPixel(70, 20)} {part.GetPixel(50, 60)}");
        Assert.Equal(whole.GetPixel(14, 20), whole.GetPixel(22, 20)); // faded as one, not each for itself
        // Half of white on black is about 128. Circles that faded one by one would reach about 191
        // where they overlap.
        Assert.InRange(whole.GetPixel(14, 20).Red, 126, 129);
        // Halfway along the gradient half the red is left; close to its ends, at 5 and 95, the
        // colours are nearly pure.
        Assert.InRange(whole.GetPixel(50, 60).Red, 122, 133);
        Assert.True(whole.GetPixel(5, 60).Red > 235 && whole.GetPixel(95, 60).Blue > 235);
        // The gradient runs from 70 to 110, so at 78 about a fifth is done and red is near 200.
        // Stretched over the rectangle alone it would be almost blue here.
        Assert.True(whole.GetPixel(78, 76).Red > 190); // its gradient goes on far beyond it
        Assert.Equal("#ffffff00 #ff000000", $"{whole.GetPixel(50, 87)} {whole.GetPixel(50, 95)}");

        SKBitmap Draw(Picture picture)
        {
            // List and bitmap are both 100 wide, so a unit of the drawing is a pixel.
            var list = new DrawList(100, 100);
            list.Add(picture.Id, System.Numerics.Matrix3x2.Identity, 0, 0, 100, 100, Ink.Plain);
            return renderer.Draw(list, 100);
        }
    }
}
