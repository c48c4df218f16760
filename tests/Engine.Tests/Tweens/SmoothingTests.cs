/*
 * Tests Smoothing.Follow, which moves a value towards a goal with a velocity kept by the caller,
 * and Noise.At, by walking along a line of it.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Engine.Tests.Tweens;

public sealed class SmoothingTests
{
    [Fact]
    public void Following_never_passes_the_goal_and_does_not_depend_on_the_frames()
    {
        // Covers the same time of 0.6 in any number of frames, as 6 steps of 0.1 or 60 of 0.01.
        // The velocity is carried from call to call, as Follow needs it to go on smoothly.
        static float After(int frames, out float highest)
        {
            float value = highest = 0, velocity = 0;
            for (int i = 0; i < frames; i++) highest = MathF.Max(highest, value = Smoothing.Follow(value, 10, ref velocity, 0.3f, 0.6f / frames));
            return value;
        }
        Assert.Equal(After(6, out _), After(60, out float highest), 3);
        Assert.InRange(highest, 9, 10);
        float speed = 5;
        // A smoothing time of 0 jumps to the goal and clears the velocity, so nothing is left to
        // push the value on.
        Assert.Equal(10, Smoothing.Follow(3, 10, ref speed, 0, 0.1f));
        Assert.Equal(0, speed);
    }

    [Fact]
    public void Noise_is_smooth_and_uses_most_of_its_range()
    {
        // Low and high start at the wrong ends, so that the first values replace them.
        float low = 1, high = 0, before = Noise.At(0, 7.3f);
        for (int i = 1; i < 20000; i++)
        {
            float value = Noise.At(i * 0.01f, 7.3f);
            // Steps of 0.01 may change the value by less than 0.03, which bounds the slope at
            // about 3.
            Assert.True(MathF.Abs(value - before) < 0.03f);
            before = value;
            (low, high) = (MathF.Min(low, value), MathF.Max(high, value));
        }
        // Over a distance of 200 the noise has to reach both outer quarters without leaving 0 to
        // 1.
        Assert.True(low is >= 0 and < 0.25f && high is > 0.75f and <= 1, $"{low} to {high}");
    }
}
