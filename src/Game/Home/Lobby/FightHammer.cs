namespace HammerHatch.Home;

/// <summary>The hammer on the button that leads into the next fight: it cannot wait, and waggles now and then.</summary>
public sealed class FightHammer : Component, IFrameUpdate
{
    private const float EverySeconds = 3, WaggleSeconds = 0.7f, Degrees = 20, Waggles = 2;

    public void FrameUpdate()
    {
        float progress = (float)(Time.UnscaledNow % EverySeconds) / WaggleSeconds;
        Transform.LocalRotation = progress < 1 ? Degrees * (1 - progress) * MathF.Sin(progress * Waggles * MathF.Tau) : 0;
    }
}
