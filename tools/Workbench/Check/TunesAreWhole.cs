using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Spells;

namespace HammerHatch.Workbench.Check;

/// <summary>What one sees of a tune keeps time with what it does: its figure strikes when the damage falls, and stays as long as it heals or carries.</summary>
public sealed class TunesAreWhole : IContentCheck
{
    /// <summary>The moment of the blow among a clip's events.</summary>
    private const string Strike = "strike";

    /// <summary>Seconds that nobody notices.</summary>
    private const float Tolerance = 0.02f;

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        var clips = new ClipLibrary(content.PathOf("anim"));
        foreach (EffectTemplateData effect in tables.Rows<EffectTemplateData>())
            foreach (EffectPart part in effect.parts)
            {
                if (part.figure.Length == 0 == (part.style == null)) yield return effect.Problem("has a part that is neither particles nor a figure, or both");
                else if (part.figure.Length > 0 && ClipOf(clips, part.figure) == null) yield return effect.Problem($"names the figure '{part.figure}', which has no clip '{EffectTemplates.FigureClip}'");
            }

        foreach (BattleSpellData tune in tables.Rows<BattleSpellData>())
        {
            foreach (VFXData effect in new[] { tune.castVFX, tune.effectVFX, tune.projectileBulletData?.impactVFX }.OfType<VFXData>())
                if (tables.Find<EffectTemplateData>(effect.Name) is { } looks && (looks.onCanvas || looks.behaviour != EffectBehaviour.None))
                    yield return tune.Problem($"shows '{effect.Name}', which moves as a whole: its page cannot play that");

            // A tune over the whole field has its figure in what is seen once; the others have it on each target.
            AnimationClip[] shown = [.. new[] { tune.castVFX, tune.effectVFX }.Select(effect => tables.Find<EffectTemplateData>(effect?.Name ?? ""))
                .SelectMany(effect => effect?.parts ?? []).Select(part => ClipOf(clips, part.figure)).OfType<AnimationClip>()];
            foreach (AnimationClip clip in shown)
            {
                foreach (AnimationEvent blow in clip.Events.Where(moment => moment.Function == Strike))
                    if (MathF.Abs(blow.Time - tune.effectDelaySeconds) > Tolerance) yield return Differs(tune, "strikes", tune.effectDelaySeconds, blow.Time);
                if (tune.UsesEnemyTargets) continue;
                if (MathF.Abs(clip.Length - tune.ResolvedExecutionDurationSeconds) > Tolerance) yield return Differs(tune, "ends", tune.ResolvedExecutionDurationSeconds, clip.Length);
            }
        }
    }

    private static AnimationClip? ClipOf(ClipLibrary clips, string figure) =>
        clips.Find(figure) is { } cast ? clips.Controller(cast.Rig, figure).ClipOf(EffectTemplates.FigureClip) : null;

    private static DataProblem Differs(BattleSpellData tune, string what, float row, float clip) =>
        tune.Problem(string.Create(CultureInfo.InvariantCulture, $"{what} after {row:0.00} s, but its figure after {clip:0.00} s"));
}
