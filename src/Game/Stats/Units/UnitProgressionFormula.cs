/*
 * Reads the strength multiplier of a stage from a list of anchors, and checks such lists and the
 * aims beside them. Evaluate walks the anchors in order and interpolates between the two around
 * the stage. It does not call TryValidate, and AllUnit keeps settings that fail, so it copes with
 * null anchors and low multipliers by itself.
 */
namespace HammerHatch.Stats;

/// <summary>The curve of unit strength along the stages: straight lines between anchors, level before the first and after the last.</summary>
public static class UnitProgressionFormula
{
    private const float MinimumMultiplier = 0.01f;

    /// <summary>The multiplier of a stage by the given settings, else by those of the unit table.</summary>
    public static float Evaluate(int stage, UnitGrowthSettings? settings = null) =>
        Evaluate(stage, (settings ?? AllUnit.GrowthSettings)?.progression?.publishedAnchors);

    public static float Evaluate(int stage, IReadOnlyList<UnitProgressionAnchor?>? anchors)
    {
        stage = Math.Max(1, stage);
        UnitProgressionAnchor? previous = null;
        for (int i = 0; i < (anchors?.Count ?? 0); i++)
        {
            if (anchors![i] is not { } anchor) continue;
            // The first anchor at or past the stage ends the search, so anchors must be sorted by
            // stage. With 1 at stage 10 and 3 at stage 20, stage 5 gives 1 and stage 15 gives 2.
            if (stage <= anchor.stage) return previous == null ? ResolveMultiplier(anchor) : Interpolate(stage, previous, anchor);
            previous = anchor;
        }
        // Reached past the last anchor, whose multiplier then holds; without any anchor previous
        // is null and the result is 1.
        return ResolveMultiplier(previous);
    }

    public static float ResolveMultiplier(UnitProgressionAnchor? anchor) => anchor == null ? 1 : MathF.Max(MinimumMultiplier, anchor.multiplier);

    public static bool TryValidate(CombatProgressionWorkbenchSettings? settings, out string error)
    {
        error = "";
        // Null must be ruled out first, since the later checks read the settings.
        if (settings == null) error = Fault("战役进度工作台配置不能为空", "has no progression");
        else if (!HasValidAims(settings)) error = Fault("战役进度工作台存在无效的映射或目标参数", "has a progression whose aims or steps are not valid");
        else if (settings.publishedAnchors is not { Count: > 0 } anchors) error = Fault("已发布进度曲线至少需要一个锚点", "has a progression without publishedAnchors");
        else if (!Rises(anchors)) error = Fault("进度倍率锚点必须按关卡严格递增，倍率为正数且不能下降", "needs publishedAnchors that rise from level to level, with multipliers above 0 that never fall");
        return error.Length == 0;
    }

    /// <summary>
    /// The comparison alone would let positive infinity through.
    /// </summary>
    public static bool IsFinitePositive(float value) => float.IsFinite(value) && value > 0;

    public static bool IsFiniteNonNegative(float value) => float.IsFinite(value) && value >= 0;

    private static float Interpolate(int stage, UnitProgressionAnchor from, UnitProgressionAnchor to)
    {
        // The cast comes before the division; whole numbers would turn 5 / 10 into 0.
        float share = Math.Clamp((float)(stage - from.stage) / Math.Max(1, to.stage - from.stage), 0, 1);
        float start = ResolveMultiplier(from);
        return start + (ResolveMultiplier(to) - start) * share;
    }

    /// <summary>
    /// Tests the raw aims, because the Resolved properties would lift a bad value to its limit and
    /// hide it.
    /// </summary>
    private static bool HasValidAims(CombatProgressionWorkbenchSettings settings) =>
        settings.stagesPerChapter > 0 && settings.fullGearEquivalentStage > 1 && IsFinitePositive(settings.mappingExponent)
        && IsFiniteNonNegative(settings.expectedGrowthPercentPerChapter) && IsFinitePositive(settings.targetKillSeconds)
        && IsFinitePositive(settings.targetSurvivalSeconds) && IsFiniteNonNegative(settings.divergenceWarningPercent)
        && settings.recommendationAnchorInterval > 0;

    private static bool Rises(List<UnitProgressionAnchor?> anchors)
    {
        // Starting from 0 forces the first anchor to stage 1 or later. Stages must then strictly
        // rise, while multipliers may stay equal: 1, 1, 2 passes, but 2, 1.5 does not.
        int stage = 0;
        float multiplier = 0;
        foreach (UnitProgressionAnchor? anchor in anchors)
        {
            if (anchor == null || anchor.stage <= stage || !IsFinitePositive(anchor.multiplier) || anchor.multiplier < multiplier) return false;
            stage = anchor.stage;
            multiplier = anchor.multiplier;
        }
        return true;
    }
}
