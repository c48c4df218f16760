/*
 * Instantiates the template of every row in the effect table and checks that it can be seen after
 * a few frames, so that an effect without a template, or with an empty one, is found here and not
 * in a battle.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Start;

namespace HammerHatch.Game.Tests.Assets;

public sealed class EffectTableTests : TestGame
{
    [Fact]
    public void Every_effect_has_a_template_that_shows_something()
    {
        GameContent content = GameAssetSources.AddTo(Runtime, Repository.Content);
        Assert.Empty(content.Tables.Problems);
        content.Tables.Find<VFXDataCollection>("all_vfx")!.InitializeRuntime();
        // Equality works both ways: neither a row without a template nor a template without a row
        // passes.
        Assert.Equal(content.Tables.Rows<EffectTemplateData>().Select(row => row.Name).Order(), AllVFX.dictData.Keys.Order());
        foreach (string key in AllVFX.dictData.Keys)
        {
            Template template = GameAsset.GetPrefabAsync(key).Result!;
            SceneObject effect = template.Instantiate();
            Frames(3, .04f);
            // Particles must still be playing after 3 steps of 0.04, but for the renderers it is
            // enough to exist.
            Assert.True(effect.FindAll<IParticles>().Exists(particles => particles.IsPlaying) || effect.Find<SpriteRenderer>() != null || effect.Find<PuppetRenderer>() != null || effect.Find<SectorRenderer>() != null, key);
            effect.Destroy();
        }
        Assert.Empty(TakeLog());
    }
}
