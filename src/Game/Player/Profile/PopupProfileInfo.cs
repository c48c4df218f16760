/*
 * Shows the player's name, id, face and gender, and opens an editor for each thing that can be
 * changed. What an editor yields goes to ProfileSystem and not into this popup: a kept change
 * raises EVENT_PROFILE_REFRESH_UI, and Refresh redraws from the UIProfileArgs that come with it.
 * OnOpen starts the listening and draws the first state itself. The args drawn last stay in shown,
 * so that the next Refresh can tell which part to pop.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Names;
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed class PopupProfileInfoArgs() : PopupArgs(ProfileSystem.POPUP_PROFILE_INFO);

/// <summary>Who the player is, and the ways to change it. It follows every change while it is open.</summary>
public sealed class PopupProfileInfo : PopupBase
{
    public const string POPUP_AVATAR_DYNAMIC = ProfileSystem.POPUP_AVATAR_DYNAMIC;
    public const string POPUP_PROFILE_AVATAR_FRAME = ProfileSystem.POPUP_PROFILE_AVATAR_FRAME;
    public const string POPUP_PROFILE_NAME = ProfileSystem.POPUP_PROFILE_NAME;
    public const string POPUP_PROFILE_GENDER = ProfileSystem.POPUP_PROFILE_GENDER;

    /// <summary>
    /// The state drawn last. CreateUIArgs makes a new object each time, so this one still holds the
    /// old values when the next arrives.
    /// </summary>
    private UIProfileArgs? shown;

    public required Label userName { get; init; }

    public required Label userID { get; init; }

    /// <summary>Nothing fills it.</summary>
    public Label? textVipLevel { get; init; }

    /// <summary>Nothing fills it.</summary>
    public Label? textServer { get; init; }

    public required AvatarViewSlot avatarViewSlot { get; init; }

    /// <summary>The face with the buttons beside it.</summary>
    public required RectTransform Portrait { get; init; }

    public required Image imageGender { get; init; }

    public required Sprite spriteGenderFemale { get; init; }

    public required Sprite spriteGenderMale { get; init; }

    /// <summary>He, she, or not said.</summary>
    public required Label textGender { get; init; }

    /// <summary>Shows while nothing is said.</summary>
    public required SceneObject objGenderUnsaid { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // With nothing to compare to, the first Refresh after opening draws without a pop.
        shown = null;
        Listen<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, Refresh);
        // The event comes only when something changes, so the state at opening has to be fetched
        // here.
        Refresh(ProfileSystem.CreateUIArgs());
    }

    public void OnChangeAvatar() => PopupControl.OpenInternal(new AvatarDynamicArgs
    {
        initialData = ProfileSystem.userdata.avatarDynamic?.Clone(),
        onConfirm = static selection =>
        {
            // The system is looked up when the player confirms, not when the editor opens; if it
            // is gone by then, nothing is kept.
            if (ProfileSystem.TryGetInstance(out ProfileSystem? profile)) profile.SetUserAvatarDynamic(selection);
        },
    });

    public void OnChangeAvatarFrame() => PopupControl.OpenInternal(new PopupProfileAvatarFrameArgs());

    public void OnChangeName() => PopupControl.OpenInternal(new PopupProfileNameArgs { onConfirm = OnChangeNameConfirm });

    public void OnChangeGender() => PopupControl.OpenInternal(new PopupProfileGenderArgs());

    /// <summary>The id as players read it: one below zero begins with a U.</summary>
    public static string IdText(int id) => string.Create(CultureInfo.InvariantCulture, $"UID: {(id < 0 ? "U" : "")}{Math.Abs((long)id)}");

    private static void OnChangeNameConfirm(string name)
    {
        // The result is dropped because PopupProfileName hands over only names that have passed
        // the same validation. An unchanged name raises no event, so nothing pops.
        if (ProfileSystem.TryGetInstance(out ProfileSystem? profile)) profile.TrySetUserName(name, out _);
    }

    private void Refresh(UIProfileArgs? args)
    {
        if (args == null) return;
        userName.Text = AgentNameGeneratorDefault.WithSpaces(args.userName);
        // Missing user data or a missing account counts as id 0, which hides the id below.
        int account = GameData.userData?.userAccount?.userID ?? 0;
        userID.Text = IdText(account);
        // Who plays without an account has no number to tell: his face takes its room.
        userID.Object.Parent!.Active = account != 0;
        // Place and scale are set on every refresh, in both cases, so the portrait goes back to
        // 240 and its plain size once there is an id.
        Portrait.Place(468, account != 0 ? 240 : 268, 0, 0);
        Portrait.LocalScale = new Vector2(account != 0 ? 1 : 1.12f);
        PlayerBadge.ShowPlayer(avatarViewSlot, args);
        Sprite? sign = args.userGender switch { UserGender.Male => spriteGenderMale, UserGender.Female => spriteGenderFemale, _ => null };
        // With no sign the old sprite stays in the image, which the next line hides.
        if (sign != null) imageGender.Sprite = sign;
        imageGender.Object.Active = sign != null;
        objGenderUnsaid.Active = sign == null;
        textGender.Say(args.userGender switch { UserGender.Male => "profile:he", UserGender.Female => "profile:she", _ => "profile:not_said" });
        // One part pops at most, and the name goes before the gender. Look and frame are not
        // compared, so whenever name and gender are the same as before, the face pops. The
        // comparison needs the old state, hence shown is replaced only afterwards.
        if (shown != null) Pop(shown.userName != args.userName ? userName : shown.userGender != args.userGender ? textGender : avatarViewSlot);
        shown = args;
    }

    /// <summary>Shows what has changed.</summary>
    private static void Pop(Component part)
    {
        // The tween returns to the scale it started from, so a running one is finished first;
        // begun at 1.05, it would leave the part that large. The face lies inside the portrait, so
        // its pop does not disturb the scale of 1.12 set there.
        Tween.KillAll(part.Transform, complete: true);
        part.Transform.TweenScale(1.08f, 0.12f).WithEase(Ease.OutQuad).WithLoops(2, LoopStyle.BackAndForth).Unscaled();
    }

    public static SceneObject Build()
    {
        // Filled at the end, since the popup needs the parts built below, while their buttons
        // already need a way to reach it.
        PopupProfileInfo? popup = null;
        PopupFrame frame = FrameKit.Popup(ProfileSystem.POPUP_PROFILE_INFO, "profile:title", 936, 900);
        SceneObject panel = frame.Panel;
        panel.SunWindow("window", 40, 40, 856, 460, "B8E6F4", (428, 250, 700), 0.7f);
        // Places count from the middle of the face.
        SceneObject portrait = panel.Box("portrait", 468, 240, 0, 0);
        // From -140 to 140 the face lies centred on the portrait's zero point, so when Refresh
        // scales the portrait it grows from the middle, and the buttons beside it grow along.
        AvatarViewSlot face = portrait.Avatar("face", -140, -140, 280);
        face.dynamicAvatarSlot!.Enliven();
        portrait.RoundButton("btn_look", "icon_glyph_edit", -296, -20, 124, () => popup!.OnChangeAvatar());
        portrait.Title("look", "profile:look", -296, 59, 220, 27);
        portrait.RoundButton("btn_frame", "ui_avatar_frame_02", 296, -20, 124, () => popup!.OnChangeAvatarFrame());
        portrait.Title("frame", "profile:frame", 296, 59, 220, 27);
        Label id = panel.Pill("id", Words.Plain(), 468, 438, 280, 56);

        (SceneObject name, Label nameText) = Row(panel, "btn_name", 540, () => popup!.OnChangeName());
        name.Icon("icon", "icon_feature_profile", 70, 50, 70);
        (SceneObject gender, Label genderText) = Row(panel, "btn_gender", 668, () => popup!.OnChangeGender());
        Image sign = gender.Icon("icon", "icon_glyph_male", 70, 50, 70);
        // It shares its place with the sign above; Refresh shows one of the two and hides the
        // other.
        SceneObject odd = gender.Icon("odd", KitArt.Figure("odd"), 70, 50, 78).Object;
        panel.Note("remark", "profile:remark", 468, 816, 800, 30, KitColors.Quiet, TextAlign.Center);

        popup = frame.Root.Add(new PopupProfileInfo
        {
            userName = nameText,
            userID = id,
            avatarViewSlot = face,
            Portrait = portrait.Rect,
            imageGender = sign,
            spriteGenderFemale = KitArt.Sprite("icon_glyph_female"),
            spriteGenderMale = KitArt.Sprite("icon_glyph_male"),
            textGender = genderText,
            objGenderUnsaid = odd,
        });
        return frame.Root;
    }

    /// <summary>A line that opens its editor wherever it is tapped.</summary>
    private static (SceneObject Row, Label Text) Row(SceneObject panel, string name, float y, Action clicked)
    {
        // A width of 824 from 56 leaves 56 on the right of the 936 wide panel. With a height of
        // 108, rows at 540 and 668 stand 20 apart.
        SceneObject row = panel.Plate(name, "text_field", 56, y, 824, 108).Object;
        Label text = row.Note("text", Words.Plain(), 130, 52, 560, 38);
        row.Icon("edit", "icon_glyph_edit", 762, 50, 64);
        row.MakeButton().Clicked += clicked;
        return (row, text);
    }
}
