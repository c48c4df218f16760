namespace HammerHatch.Ui;

/// <summary>Lets a button with something to claim swell once a second, under a red dot. While it is pressed, the press moves it alone.</summary>
public sealed class ClaimPulse : Component, IFrameUpdate
{
    private const float Swell = 0.04f, RestAfterPress = 0.4f;

    private float time, rest;
    private Button? button;

    public required SceneObject Dot { get; init; }

    public void FrameUpdate()
    {
        if (button is { IsPressed: true }) rest = RestAfterPress;
        rest -= Time.UnscaledDelta;
        time = rest > 0 ? 0 : (time + Time.UnscaledDelta) % 1;
        if (rest <= 0) Transform.LocalScale = new Vector2(1 + Swell * MathF.Max(0, MathF.Sin(time * MathF.Tau)));
    }

    protected override void OnCreate() => button = Object.Get<Button>();

    protected override void OnEnable() => time = rest = 0;

    protected override void OnDisable() => Transform.LocalScale = Vector2.One;
}

public static class ClaimKit
{
    /// <summary>Says that something waits behind a button.</summary>
    public static void SetClaimable(this Button button, bool claimable)
    {
        ClaimPulse? pulse = button.Object.Get<ClaimPulse>();
        if (pulse == null)
        {
            if (!claimable) return;
            Vector2 size = button.Rect.Size;
            bool isRound = size.X < size.Y * 1.2f;
            SceneObject dot = button.Object.RedDot(isRound ? size.X * 0.85f : size.X - 16, isRound ? size.Y * 0.15f : 12, 44).Object;
            pulse = button.Object.Add(new ClaimPulse { Dot = dot });
        }
        pulse.Enabled = pulse.Dot.Active = claimable;
    }
}
