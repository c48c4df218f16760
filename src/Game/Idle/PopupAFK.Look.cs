/*
 * Builds the popup of the watch fire and brings its state to the screen. Build wires scene, cards
 * and buttons together. After that SyncSnapshot calls ShowNumbers for the counts and the time,
 * while RefreshProgress draws the bars from the display fields that FrameUpdate moves on between
 * snapshots. ShakeClaim answers a claim that was refused.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Idle;

public sealed partial class PopupAFK
{
    private const string ElapsedTimeLocalizationKey = "afk:elapsed_time";

    /// <summary>
    /// -1 matches no elapsed time. Refresh sets it back to that, so that the next ShowNumbers
    /// writes the text again.
    /// </summary>
    private int displayedElapsedSeconds = -1;
    /// <summary>
    /// Where the claim button rests, taken at the first shake and kept. Read anew during a shake,
    /// it would be a shifted place, and the button would wander.
    /// </summary>
    private Vector2? claimPlace;

    public required FireScene Scene { get; init; }

    public required Label ElapsedTimeText { get; init; }

    public required IdleGain Coins { get; init; }

    public required IdleGain Hammers { get; init; }

    public required Button Claim { get; init; }

    public required PriceTag Patrol { get; init; }

    /// <summary>"4/1h".</summary>
    public static string FormatRate(int rewardPerCycle, int periodSeconds) => LocalForm.Rate(rewardPerCycle, periodSeconds);

    private void ShowNumbers(AFKRewardSnapshot snapshot)
    {
        Coins.Show(snapshot.coinCount);
        Hammers.Show(snapshot.hammerCount);
        Claim.SetClaimable(snapshot.isCapped);
        Scene.Show(snapshot.elapsedSeconds, snapshot.isCapped);
        // Guards only the time text; cards, button and scene above are told on each call, as the
        // full state can change without the seconds.
        if (displayedElapsedSeconds == snapshot.elapsedSeconds) return;
        displayedElapsedSeconds = snapshot.elapsedSeconds;
        ElapsedTimeText.Say(ElapsedTimeLocalizationKey, UILocalizationArgument.Raw(UtilityTime.GetTimeFormat(displayedElapsedSeconds)));
    }

    private void RefreshProgress()
    {
        // A full fire shows full bars, where the remainder could be 0. With a period of 60
        // seconds, 150 elapsed leave 30 and fill half.
        Coins.Bar.FillAmount = isCapped ? 1 : displayElapsed % AFKSystem.CoinPeriodSeconds / AFKSystem.CoinPeriodSeconds;
        // Needs no remainder here: the value is already kept within one period, and it includes
        // the seconds left over from earlier claims.
        Hammers.Bar.FillAmount = isCapped ? 1 : displayHammerCycleElapsed / AFKSystem.HammerPeriodSeconds;
    }

    /// <summary>There is nothing to take.</summary>
    private void ShakeClaim()
    {
        Vector2 place = claimPlace ??= Claim.Rect.AnchoredPosition;
        Tween.KillAll(Claim.Rect);
        AudioManager.PlayEffect("sfx_ui_shared_denied", AudioSFXChannel.UI);
        // The target lets the KillAll above end this shake when the next one begins.
        _ = Tween.Value(0, 1, 0.3f, Shake).WithTarget(Claim.Rect).Unscaled();

        // Three full swings that die down: at 1/12 of the time the button is 11 to the right, and
        // at the end the offset is 0, so it rests in its place again.
        void Shake(float time) => Claim.Rect.AnchoredPosition = place + new Vector2(12 * (1 - time) * MathF.Sin(time * 6 * MathF.PI), 0);
    }

    internal static SceneObject Build()
    {
        const float side = 56, top = 84, width = 824, card = 400;
        // The button callbacks capture this variable, not its value. They are made before the
        // popup exists but run only on a press, when it has been assigned below.
        PopupAFK? popup = null;
        PopupFrame frame = FrameKit.Popup(AFKSystem.PopupName, "feature:afk.name", PopupSize.Medium, 1150);
        SceneObject panel = frame.Panel;
        FireScene scene = FireScene.AddTo(panel, side, top, width, 540);
        Label elapsed = panel.Countdown("elapsed", side + width / 2, top + 50);
        IdleGain coins = IdleGain.AddTo(panel, "coins", "icon_item_currency_coin", side, top + 566, card);
        // Set from the right edge: 56 + 824 - 400 = 480, which leaves a gap of 24 after the coin
        // card.
        IdleGain hammers = IdleGain.AddTo(panel, "hammers", "icon_item_currency_hammer", side + width - card, top + 566, card);
        PriceTag patrol = frame.FootPrice("btn_patrol", ButtonLook.Secondary, "afk:patrol", "icon_glyph_video", Foot.Left, () => popup!.OnButtonQuickPatrol());
        patrol.Number.Object.Get<UILocalizationHandler>()!.SetLocalizationKey("button:free");
        Button claim = frame.FootButton("btn_collect", ButtonLook.Primary, "afk:collect", Foot.Right, () => popup!.OnButtonClaim());
        return frame.Root.Add(popup = new PopupAFK
        {
            Scene = scene,
            ElapsedTimeText = elapsed,
            Coins = coins,
            Hammers = hammers,
            Claim = claim,
            Patrol = patrol,
        }).Object;
    }
}

/// <summary>A card for one thing that gathers: how much there is, how fast it grows, and how near the next is.</summary>
public sealed class IdleGain : Component
{
    /// <summary>
    /// Starts at -1 so that a first count of 0 is written too.
    /// </summary>
    private int shown = -1;

    public required Label Count { get; init; }

    public required Label Rate { get; init; }

    public required Image Bar { get; init; }

    public void Show(int count)
    {
        // Snapshots come in again and again with the same count, and the text is then left alone.
        if (count == shown) return;
        shown = count;
        Count.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Count and rate start as plain texts: Show fills in the one, the popup's Refresh the other,
    /// and RefreshProgress sets the bar.
    /// </summary>
    internal static IdleGain AddTo(SceneObject parent, string name, string icon, float x, float y, float width)
    {
        SceneObject card = parent.Card(name, x, y, width, 246).Object;
        card.Icon("icon", icon, 82, 84, 120);
        Label count = card.Note("count", Words.Plain(), 156, 70, width - 180, 58);
        Label rate = card.Note("rate", Words.Plain(), 158, 120, width - 180, 28, KitColors.Quiet);
        Image bar = card.Bar("bar", 30, 172, width - 60, 40, "legendary");
        return card.Add(new IdleGain { Count = count, Rate = rate, Bar = bar });
    }
}
