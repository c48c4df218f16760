/*
 * Lets the player choose between female, male and unsaid, and puts the choice into the profile as
 * soon as a card is tapped. Build makes the three cards and hangs the popup on them; a tap runs
 * through SelectGender to ProfileSystem.SetUserGender, and only if that accepts does the popup
 * take over the value and redraw. selectedGender is the popup's own copy, read from the profile in
 * OnOpen, and Refresh draws marks and moods from it alone.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed class PopupProfileGenderArgs() : PopupArgs(ProfileSystem.POPUP_PROFILE_GENDER);

/// <summary>She, he, or nobody's business. A tap counts at once; the popup stays.</summary>
public sealed class PopupProfileGender : PopupBase
{
    private UserGender selectedGender;

    public required SceneObject objFemaleSelected { get; init; }

    public required SceneObject objMaleSelected { get; init; }

    public required SceneObject objNoneSelected { get; init; }

    /// <summary>The figures on the cards; the chosen one is glad.</summary>
    public required IReadOnlyDictionary<UserGender, Graphic> figures { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // A stored value that is neither female nor male is shown as None, so one of the three
        // marks has something to match. The profile itself is left as it is.
        selectedGender = ProfileSystem.userdata.userGender is var stored and (UserGender.Female or UserGender.Male) ? stored : UserGender.None;
    }

    public void OnSelectFemale() => SelectGender(UserGender.Female);

    public void OnSelectMale() => SelectGender(UserGender.Male);

    public void OnSelectNone() => SelectGender(UserGender.None);

    private void SelectGender(UserGender gender)
    {
        if (!ProfileSystem.TryGetInstance(out ProfileSystem? profile))
        {
            GLog.LogError("=== PopupProfileGender: ProfileSystem is not initialized ===");
            return;
        }
        // True also comes back when the chosen card is tapped again, so the figure hops once more
        // although nothing is saved. On false the marks stay where they were.
        if (!profile.SetUserGender(gender)) return;
        selectedGender = gender;
        Refresh();
        RectTransform chosen = figures[gender].Rect;
        // The hop is measured from the present position, so a running one must be finished first;
        // read halfway up, that height would become the new resting place.
        Tween.KillAll(chosen, complete: true);
        // Four loops are up, down, up, down: two hops of 0.24 seconds each, ending where they
        // began.
        chosen.TweenAnchoredY(chosen.AnchoredPosition.Y + 22, 0.12f).WithEase(Ease.OutQuad).WithLoops(4, LoopStyle.BackAndForth).Unscaled();
    }

    public override void Refresh()
    {
        objFemaleSelected.Active = selectedGender == UserGender.Female;
        objMaleSelected.Active = selectedGender == UserGender.Male;
        objNoneSelected.Active = selectedGender == UserGender.None;
        // The figure for None is a plain image and has no mood, so the type test passes over it.
        foreach ((UserGender gender, Graphic figure) in figures)
            if (figure is PuppetView hero) hero.Mood = gender == selectedGender ? "happy" : "";
    }

    public static SceneObject Build()
    {
        // The click handlers are made before the popup, which in turn needs the marks from the
        // cards. They capture this variable and read it only at a tap, when it has been set.
        PopupProfileGender? popup = null;
        PopupFrame frame = FrameKit.Popup(ProfileSystem.POPUP_PROFILE_GENDER, "profile:gender_title", 936, 680);
        // SelectGender looks up its figure without a check, so each of the three genders needs an
        // entry: AddHero puts in two, and the egg is put in by hand.
        var figures = new Dictionary<UserGender, Graphic>();
        (SceneObject female, SceneObject femaleMark) = Card(frame.Panel, "btn_female", 50, "FFD0DA", () => popup!.OnSelectFemale());
        (SceneObject male, SceneObject maleMark) = Card(frame.Panel, "btn_male", 334, "BFE3FF", () => popup!.OnSelectMale());
        (SceneObject none, SceneObject noneMark) = Card(frame.Panel, "btn_none", 618, "E3D4F4", () => popup!.OnSelectNone());
        AddHero(female, UserGender.Female, "icon_glyph_female", "profile:she");
        AddHero(male, UserGender.Male, "icon_glyph_male", "profile:he");
        SceneObject egg = none.At("window/view")!;
        egg.Icon("shadow", "ground_shadow", 120, 280, 25);
        figures[UserGender.None] = egg.Stand("odd", KitArt.Figure("odd"), 120, 278, 0.82f);
        none.Note("text", "profile:not_said", 134, 366, 240, 36, align: TextAlign.Center);
        // Card makes the mark before pictures and words are added, which would otherwise lie over
        // it.
        foreach (SceneObject mark in (SceneObject[])[femaleMark, maleMark, noneMark]) mark.MoveToFront();
        frame.Panel.Note("remark", "profile:gender_remark", 468, 586, 800, 32, KitColors.Quiet, TextAlign.Center);

        popup = frame.Root.Add(new PopupProfileGender { objFemaleSelected = femaleMark, objMaleSelected = maleMark, objNoneSelected = noneMark, figures = figures });
        return frame.Root;

        void AddHero(SceneObject card, UserGender gender, string sign, string words)
        {
            string drawing = HeroLook.DrawingOf(gender);
            SceneObject place = card.At("window/view")!.Box("hero", 112, 356, 0, 0);
            place.Add(new Animator { Controller = GamePuppets.Library.ControllerOf(drawing), FirstState = "Idle", Clock = AnimatorClock.Unscaled });
            // Without touches of its own, the figure leaves the tap to the button of the card.
            figures[gender] = place.Add(new PuppetView { Figure = GamePuppets.Library.Find(drawing), Unit = 0.66f, CatchesTouches = false });
            card.Icon("sign", sign, 58, 366, 66);
            card.Note("text", words, 104, 366, 150, 38);
        }
    }

    private static (SceneObject Card, SceneObject Mark) Card(SceneObject panel, string name, float x, string color, Action clicked)
    {
        // With a width of 268, cards at 50, 334 and 618 leave gaps of 16 and a margin of 50 on
        // both sides of the 936 wide panel.
        SceneObject card = panel.Card(name, x, 100, 268, 420).Object;
        card.SunWindow("window", 14, 14, 240, 296, color, (120, 146, 300), 0.6f, 18, onCard: true);
        SceneObject mark = card.Chosen(8, tick: true);
        card.MakeButton().Clicked += clicked;
        return (card, mark);
    }
}
