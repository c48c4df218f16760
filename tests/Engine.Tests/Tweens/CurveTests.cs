/*
 * Tests Curve, which runs smoothly through keys of time, value and slopes, and the Ease functions,
 * which lead from 0 to 1 by fixed formulas.
 */
using System.Text.Json;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Engine.Tests.Tweens;

public sealed class CurveTests
{
    [Fact]
    public void A_curve_follows_its_tangents_is_held_outside_and_may_be_empty()
    {
        // A key is time, value, slope on arrival and slope on leaving. Slopes that are left out
        // are 0, as the sum for the first half shows.
        var hop = new Curve(new(0, 0, 2.8f, 2.8f), new(0.36f, 1), new(0.84f, 0, -2.4f, 1.8f), new(0.92f, 0.14f), new(1, 0, -1.8f, -1.8f));
        Assert.Equal(0, hop.Evaluate(-1));
        // Half way: the mean of the ends, plus an eighth of the span times the difference of the slopes.
        Assert.Equal(0.5f + 0.36f * 2.8f / 8, hop.Evaluate(0.18f), 5);
        Assert.Equal(0.14f, hop.Evaluate(0.92f), 5);
        Assert.Equal(0, hop.Evaluate(7));
        Assert.Equal(0.25f, Curve.Linear(0, 0, 4, 1).Evaluate(1), 5);
        Assert.Equal((0, 0), (new Curve().Evaluate(3), new Curve().Duration));
    }

    [Fact]
    public void A_curve_can_be_changed_and_read_from_a_table()
    {
        // The rows are out of order and the first has no slopes; reading sorts them by time.
        Curve curve = JsonSerializer.Deserialize<Curve>("[[1, 2], [0, 0, 0, 1]]")!;
        Assert.Equal(new CurveKey(0, 0, 0, 1), curve.Keys[0]);
        // The key at 0 moves to time 3, behind the one at 1, so its new index 1 is returned.
        // Before the first key the curve is held, so Evaluate(0) now gives 2.
        Assert.Equal(1, curve.Replace(0, new CurveKey(3, 4)));
        Assert.Equal((3, 2), (curve.Duration, curve.Evaluate(0)));
    }

    [Fact]
    public void Every_ease_leads_from_0_to_1()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.Evaluate(0), 5);
            Assert.Equal(1, ease.Evaluate(1), 5);
            // Some eases may change their formula half way, and there must be no jump there.
            Assert.Equal(ease.Evaluate(0.49999f), ease.Evaluate(0.50001f), 0.01f);
        }
        // 0.5 cubed is 0.125, and OutQuad gives 1 - 0.5 * 0.5 = 0.75. The Back eases leave the
        // range between their ends on purpose.
        Assert.Equal(0.125f, Ease.InCubic.Evaluate(0.5f), 5);
        Assert.Equal(0.75f, Ease.OutQuad.Evaluate(0.5f), 5);
        Assert.True(Ease.OutBack.Evaluate(0.7f) > 1 && Ease.InBack.Evaluate(0.3f) < 0);
    }
}
