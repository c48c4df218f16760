/*
 * Shows the avatar frames as cards, where a tap tries one on and the button keeps it. OnOpen
 * builds a card for each frame, with the player's own face in it, and marks the one ProfileSystem
 * has selected. TryOn changes that selection at once, even for a locked frame, whose condition it
 * then tells. OnConfirm asks ProfileSystem to keep the selection and passes OnClose along;
 * OnClosed selects the frame in use again, which drops whatever was only tried on.
 */
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed class PopupProfileAvatarFrameArgs() : PopupArgs(ProfileSystem.POPUP_PROFILE_AVATAR_FRAME);

/// <summary>A rim for the player's face: a card tries it on, the button keeps it.</summary>
public sealed class PopupProfileAvatarFrame : PopupBase
{
    private readonly List<AvatarViewSlotFrame> entries = [];

    public SceneObject? container { get; init; }

    /// <summary>Makes a card.</summary>
    public Func<SceneObject>? entryTemplate { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        entries.Clear();
        if (!container.Exists()) return;
        container.ClearChildren();
        if (entryTemplate == null || !ProfileSystem.TryGetInstance(out ProfileSystem? profile)) return;
        UIProfileArgs shown = ProfileSystem.CreateUIArgs();
        // A table that isn't loaded counts as empty. Sorting by ordinal keeps the cards in the
        // same order in every language.
        foreach (AvatarFrameData frame in (AllAvatarFrame.dictData ?? []).Values.OrderBy(frame => frame.avatarFrameName, StringComparer.Ordinal))
        {
            SceneObject card = entryTemplate();
            card.Name = frame.avatarFrameName;
            container.AddChild(card);
            card.Find<AvatarViewSlot>()?.SetDynamicData(shown.avatarDynamic, shown.userGender);
            Label? name = card.At("name")?.Get<Label>();
            name?.Say(frame.displayKey);
            // The template has to put this component on the card's root, as Get is asked there and
            // the result isn't checked for null.
            AvatarViewSlotFrame entry = card.Get<AvatarViewSlotFrame>()!;
            entry.Init(frame);
            // The lock is read only after Init, which has the frame to judge by; before that its
            // state says nothing about this card.
            if (entry.objLock is { Active: true } && name != null) name.Color = KitColors.Quiet;
            entry.Chosen = TryOn;
            entries.Add(entry);
        }
        Mark(profile.SelectedAvatarFrame);
    }

    public void OnConfirm()
    {
        // The popup doesn't close itself here; closing is left to the callback.
        if (ProfileSystem.TryGetInstance(out ProfileSystem? profile)) profile.SetUserAvatarFrame(OnClose);
    }

    /// <summary>What was only tried on hangs back again.</summary>
    public override void OnClosed()
    {
        if (ProfileSystem.TryGetInstance(out ProfileSystem? profile) && ProfileSystem.TryGetCurrentAvatarDisplay(out _, out AvatarFrameData? worn))
            profile.OnSelectAvatarFrame(worn.avatarFrameName);
    }

    private void TryOn(AvatarViewSlotFrame entry)
    {
        // Present because OnOpen calls Init before it hooks up this handler.
        AvatarFrameData frame = entry.avatarFrameData!;
        if (ProfileSystem.TryGetInstance(out ProfileSystem? profile)) profile.OnSelectAvatarFrame(frame.avatarFrameName);
        Mark(frame.avatarFrameName);
        if (entry.Object.Find<AvatarViewSlot>() is { } face) Swing(face.Transform);
        if (entry.objLock is { Active: true }) ToastManager.Say(frame.unlockConditionDescription);
    }

    /// <summary>It hangs on a nail.</summary>
    private static void Swing(Transform face)
    {
        // A swing still running is brought to its end first. Otherwise a quick second tap would
        // start from a tilted face and leave it crooked.
        Tween.KillAll(face, complete: true);
        // Four loops of 0.1 seconds go to 5 degrees and back twice. The number has to be even for
        // the face to end as it began.
        face.TweenRotation(5, 0.1f).WithEase(Ease.InOutSine).WithLoops(4, LoopStyle.BackAndForth).Unscaled();
    }

    private void Mark(string? frameName)
    {
        foreach (AvatarViewSlotFrame entry in entries)
        {
            // Each card is reset before the match is looked for, so a name that fits none leaves
            // nothing marked.
            entry.ResetSelected();
            if (entry.avatarFrameData!.avatarFrameName == frameName && entry.objSelected.Exists()) entry.objSelected.Active = true;
        }
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(ProfileSystem.POPUP_PROFILE_AVATAR_FRAME, "profile:frame_title", 864, 720);
        SceneObject cards = frame.Panel.Box("frames", 56, 96, 752, 400);
        // Two cards of 364 and a gap of 24 fill the 752 of the box.
        cards.Add(new GridLayout { CellSize = new(364, 400), Spacing = new(24), Columns = 2 });
        PopupProfileAvatarFrame popup = frame.Root.Add(new PopupProfileAvatarFrame { container = cards, entryTemplate = Card });
        frame.FootButton("btn_confirm", ButtonLook.Primary, "profile:hang_it_up", clicked: popup.OnConfirm);
        return frame.Root;
    }

    private static SceneObject Card()
    {
        SceneObject holder = SceneObject.Ui("frame");
        holder.Rect.SizeDelta = new(364, 400);
        SceneObject card = holder.Card("card", 0, 0, 364, 400).Object;
        AvatarViewSlot face = card.Avatar("face", 62, 34, 240);
        // Swing turns the face around this pivot, the middle of one edge instead of the centre.
        // The same place is set again after it.
        face.Rect.Pivot = new(0.5f, 1);
        face.Rect.Place(62, 34, 240, 240);
        holder.Note("name", Words.Plain(), 182, 338, 320, 34, align: TextAlign.Center);
        SceneObject locked = holder.Layer("locked"), selected = holder.Chosen(8, tick: true);
        locked.Lock(182, 158, 96);
        // Entry and name sit on the holder and not on the inner card, because OnOpen looks for
        // both from the root that this method returns.
        AvatarViewSlotFrame entry = holder.Add(new AvatarViewSlotFrame { iconAvatarFrame = face.iconFrame, objSelected = selected, objLock = locked });
        holder.MakeButton().Clicked += entry.OnClick;
        return holder;
    }
}
