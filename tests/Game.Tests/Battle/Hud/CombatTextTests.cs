/*
 * Follows combat numbers from the damage event bus to their views on the HUD: what they say, when
 * blows merge, how they fly and when a view is used again. Show takes an event and gives back its
 * view, Texts lists the views in use, and Frames moves time on, which both merging and flight
 * depend on.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Drawing;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class CombatTextTests : HudGame
{
    /// <summary>
    /// Damage is written in full even at two billion, while a heal is signed and shortened, 12345
    /// to +12.3K. A critical uses its own root and label, and elemental advantage shifts its colour
    /// from FFD940 to FFC733.
    /// </summary>
    [Theory]
    [InlineData(HUDDamageNumberKind.Damage, 1234f, false, UnitElementRelation.Neutral, "1234", "FFFFFF", false)]
    [InlineData(HUDDamageNumberKind.Damage, 2e9f, false, UnitElementRelation.Neutral, "2000000000", "FFFFFF", false)]
    [InlineData(HUDDamageNumberKind.Damage, 7, true, UnitElementRelation.Neutral, "7", "FFD940", true)]
    [InlineData(HUDDamageNumberKind.LethalDamage, 7, false, UnitElementRelation.Neutral, "7", "FFFFFF", false)]
    [InlineData(HUDDamageNumberKind.Damage, 7, true, UnitElementRelation.Advantage, "7", "FFC733", true)]
    [InlineData(HUDDamageNumberKind.Heal, 12345, false, UnitElementRelation.Neutral, "+12.3K", "66FF73", false)]
    [InlineData(HUDDamageNumberKind.Shield, 50, false, UnitElementRelation.Neutral, "S:50", "FFFFFF", false)]
    [InlineData(HUDDamageNumberKind.Miss, 0, false, UnitElementRelation.Neutral, "MISS", "BFD1E6", false)]
    public void A_text_tells_what_happened(
        HUDDamageNumberKind kind, float amount, bool isCrit, UnitElementRelation relation, string expected, string color, bool hasStar)
    {
        HUDTextDamage view = Show(new DamageAppliedEvent(Target("bucket", 1), null, null, amount, isCrit, false, kind, elementRelation: relation));
        Assert.Equal(hasStar, view.criticalRoot!.Active);
        var label = hasStar ? view.criticalText! : view.normalText!;
        Assert.Equal((expected, color), (label.Text, label.Color.ToString()));
    }

    [Fact]
    public void Blows_that_follow_closely_are_one_number_but_criticals_stand_alone()
    {
        Transform target = Target("bucket", 1);
        // Ten blows of 5 come 0.05 seconds apart, and no text may appear while they keep coming.
        // They add up to the single 50 expected below.
        for (int i = 0; i < 10; i++)
        {
            HUDDamageEventBus.Publish(new DamageAppliedEvent(target, null, null, 5, false, false, HUDDamageNumberKind.Damage));
            Frames(1, 0.05f);
            Assert.Empty(Texts);
        }
        // The critical must stay out of the running sum, so 9 appears beside 50 instead of 59. The
        // blow of 0 gets no text.
        HUDDamageEventBus.Publish(new DamageAppliedEvent(target, null, null, 9, true, false, HUDDamageNumberKind.Damage));
        HUDDamageEventBus.Publish(new DamageAppliedEvent(target, null, null, 0, false, false, HUDDamageNumberKind.Damage));
        Frames(2, 0.04f);
        Assert.Equal(["50", "9"], Texts.Select(view => view.criticalRoot!.Active ? view.criticalText!.Text : view.normalText!.Text).Order());
    }

    /// <summary>It flies on with the blow, fades, and its view serves again.</summary>
    [Fact]
    public void A_text_flies_away_from_the_attacker_and_makes_room_for_the_next()
    {
        Transform hero = Target("hero", -1), bucket = Target("bucket", 1);
        HUDTextDamage view = Show(new DamageAppliedEvent(bucket, hero, null, 5, false, false, HUDDamageNumberKind.Damage));
        // The hero stands at -1 and the bucket at 1, so after 0.3 seconds the text has moved right
        // and up. At 0.9 seconds it is gone and its view is free.
        Frames(10, 0.03f);
        Assert.InRange(view.normalMotionRoot!.AnchoredPosition.X, 40, 89);
        Assert.InRange(view.normalMotionRoot.AnchoredPosition.Y, 30, 72);
        Frames(20, 0.03f);
        Assert.Empty(Texts);

        // Attacker and target change places, so the reused view must now drift left, with nothing
        // left over from its first flight.
        HUDTextDamage next = Show(new DamageAppliedEvent(hero, bucket, null, 5, false, false, HUDDamageNumberKind.Damage));
        Assert.Same(view, next);
        Frames(5, 0.03f);
        Assert.True(next.normalMotionRoot!.AnchoredPosition.X < 0);
    }

    [Fact]
    public void What_nobody_can_see_takes_no_view()
    {
        // This event has no target, just a point at Z -20, and must yield no text.
        HUDDamageEventBus.Publish(new DamageAppliedEvent(null, null, null, 5, false, false, HUDDamageNumberKind.Damage, new Vector3(0, 0, -20)));
        // PublishStatus refuses Damage even with a target, and Miss without one.
        Assert.False(HUDDamageEventBus.PublishStatus(Target("bucket", 0), HUDDamageNumberKind.Damage));
        Assert.False(HUDDamageEventBus.PublishStatus(null, HUDDamageNumberKind.Miss));
        Frames(5);
        Assert.Empty(Texts);
        Hud.Destroy();
        // The frame lets the destruction take effect. After it, Publish answers false and nothing
        // may be logged.
        Frames(1);
        Assert.False(HUDDamageEventBus.Publish(new DamageAppliedEvent(Target("bucket", 0), null, null, 5, false, false, HUDDamageNumberKind.Damage)));
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void An_edited_style_takes_the_place_of_the_usual_one()
    {
        // Just the Miss style is edited, so Block must still find its default: an edited list
        // replaces single kinds, not the whole set.
        var looks = new HUDDamageStyleRepository { styles = [HUDDamageStyleRepository.CreateDefault(HUDDamageNumberKind.Miss) with { textColor = Rgba.Black }] };
        Assert.Equal(Rgba.Black, looks.GetStyle(HUDDamageNumberKind.Miss).textColor);
        Assert.Equal("hud:combat.block", looks.GetStyle(HUDDamageNumberKind.Block).localizationKey);
    }
}
