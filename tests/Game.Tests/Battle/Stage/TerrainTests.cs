/*
 * Checks that TerrainGroup keeps a row of eight chunks around the camera by moving those it has.
 * The camera is placed, one frame is run, and positions divided by the chunk width of 6.4 give
 * whole indices to compare.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Battle;

public sealed class TerrainTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Chunks that fall behind come in front again, and none is ever made anew.</summary>
    [Fact]
    public void TheGroundFollowsTheCamera()
    {
        Camera eye = Scenes.Create("eye").Add(new Camera { IsMain = true });
        Template[] prefabs = [.. "ABC".Select(letter => new Template(letter.ToString(), () => new SceneObject("chunk")))];
        TerrainGroup ground = Scenes.Create("ground").Add<TerrainGroup>();
        Assert.True(ground.Initialize(prefabs, 6.4f, eye, Rgba.White));
        string Row() => string.Concat(ground.Chunks.Select(chunk => chunk.Name));
        int First() => (int)MathF.Round(ground.Chunks.First().Transform.LocalPosition.X / 6.4f);
        // The kind follows the index, with A at 0, so the row starts at -2 with B.
        Assert.Equal(("BCABCABC", -2), (Row(), First()));

        SceneObject[] made = [.. ground.Chunks];
        // The first index is the camera's, rounded down, less 2: -0.01 gives -1 and so -3. The
        // leap to 640 leaves the whole row behind at once.
        foreach ((float x, int first) in new[] { (6.4f, -1), (-0.01f, -3), (640f, 98) })
        {
            eye.Transform.Position = new(x, 0, 0);
            game.Frames(1);
            Assert.Equal((x, first), (x, First()));
            // The chunk moved to the front keeps its kind, so the row ends in B and not in A.
            if (first == -1) Assert.Equal("CABCABCB", Row());
            Assert.Equal(Enumerable.Range(first, 8), ground.Chunks.Select(chunk => (int)MathF.Round(chunk.Transform.LocalPosition.X / 6.4f)));
        }
        Assert.Equal(made.ToHashSet(), ground.Chunks.ToHashSet());
    }
}
