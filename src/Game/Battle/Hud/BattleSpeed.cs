/*
 * A button that switches the battle between x1 and x2. The choice lives in BattleSpeedUtility, not
 * here: a press writes the other speed there, and Refresh reads it back to set the text and the
 * glow. A change made elsewhere shows only after another Refresh.
 */
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>The button that lets a battle run faster.</summary>
public sealed class BattleSpeed : Component
{
    private const float Size = 132;

    public required Label textSpeed { get; init; }

    /// <summary>Shown while the battle runs fast.</summary>
    public required SceneObject isSpeedUp { get; init; }

    /// <summary>Puts the button on a page, its middle at a place.</summary>
    public static BattleSpeed AddTo(SceneObject page, float x, float y)
    {
        SceneObject root = page.Box("speed", x - Size / 2, y - Size / 2, Size, Size);
        // The button's callback captures this variable, not its value, so the component can be
        // created after the button; it is set before AddTo returns.
        BattleSpeed? speed = null;
        SceneObject light = root.Glow(Size / 2, Size / 2, Size * 0.72f, KitColors.Gold).Object;
        root.RoundButton("btn_speed", "icon_glyph_speed", Size / 2, Size / 2, Size, () => speed!.OnButtonSpeed(), 0.46f);
        speed = root.Add(new BattleSpeed { isSpeedUp = light, textSpeed = root.Title("text", Words.Plain(), Size / 2, Size * 0.86f, Size, 40, KitColors.Gold) });
        speed.Init();
        return speed;
    }

    public void Init() => Refresh();

    public void Refresh()
    {
        // Any speed other than x2 is shown as x1.
        bool isFast = BattleSpeedUtility.PreferredSpeedType == BattleSpeedType.x2;
        textSpeed.Text = isFast ? "x2" : "x1";
        isSpeedUp.Active = isFast;
    }

    public void OnButtonSpeed()
    {
        BattleSpeedUtility.SetPreferredSpeed(BattleSpeedUtility.PreferredSpeedType == BattleSpeedType.x2 ? BattleSpeedType.x1 : BattleSpeedType.x2);
        Refresh();
    }
}
