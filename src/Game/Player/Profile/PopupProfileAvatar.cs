/*
 * Lists all avatars as a grid and lets the player put on one that is unlocked. OnOpen empties the
 * grid, makes an entry for each avatar, marks the one in use and fits the panel to their number. A
 * tap goes to the entry's OnClick: a locked avatar ends in a notice, an unlocked one comes back
 * through OnSelected, which has ProfileSystem store it. Mark moves the tick only when that
 * succeeds.
 */
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>All avatars to choose from. There is one so far, so nothing opens it yet.</summary>
public sealed class PopupProfileAvatar : PopupBase
{
    public const string Address = "popup_profile_avatar";

    private const int Columns = 3;
    internal const float Cell = 220;
    private const float Gap = 46, Top = 104, Below = 70;

    private readonly List<ProfileAvatarSlotView> avatarSlots = [];

    public SceneObject? container { get; init; }

    /// <summary>Makes an entry.</summary>
    public Func<SceneObject>? entryTemplate { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // Emptied before the early returns, so that the list doesn't keep entries of the last
        // opening.
        avatarSlots.Clear();
        if (!container.Exists()) return;
        container.ClearChildren();
        if (!ProfileSystem.TryGetInstance(out _) || !ProfileSystem.TryGetCurrentAvatarDisplay(out AvatarData? shown, out AvatarFrameData? frame))
        {
            GLog.LogError("=== PopupProfileAvatar: 当前头像或头像框配置无效 ===");
            return;
        }
        foreach (AvatarData avatar in AllAvatar.GetAvatarList())
        {
            // A template that makes nothing costs only its own entry; the rest still appear.
            if (entryTemplate?.Invoke() is not { } thing) continue;
            container.AddChild(thing);
            if (thing.Find<ProfileAvatarSlotView>() is not { } entry)
            {
                GLog.LogError($"=== PopupProfileAvatar: profile avatar slot missing ProfileAvatarSlotView, avatar={avatar.avatarName} ===");
                thing.Destroy();
                continue;
            }
            entry.Init(avatar, frame, OnSelected);
            avatarSlots.Add(entry);
        }
        // If the avatar in use isn't among the entries, the first one gets the tick. With no
        // entries this is null and nothing is marked.
        Mark(avatarSlots.Find(entry => entry.AvatarName == shown.avatarName) ?? avatarSlots.FirstOrDefault());
        FitPanel();
    }

    /// <summary>A few faces stand in the middle of a small panel.</summary>
    private void FitPanel()
    {
        // Rows are rounded up: 4 avatars give (4 + 2) / 3 = 2 and 7 give 3. An empty list still
        // counts as one column and one row, so the sizes below stay positive.
        int columns = Math.Clamp(avatarSlots.Count, 1, Columns), rows = Math.Max(1, (avatarSlots.Count + Columns - 1) / Columns);
        // A gap follows each cell but the last, hence one gap is taken off. Four avatars are 3 *
        // 266 - 46 = 752 wide and 2 * 266 - 46 = 486 tall, which makes the panel 104 + 486 + 70 =
        // 660 high.
        float width = columns * (Cell + Gap) - Gap, tall = rows * (Cell + Gap) - Gap, panel = (float)PopupSize.Small, height = Top + tall + Below;
        container!.Rect.Place((panel - width) / 2, Top, width, tall);
        // Place takes a corner, so half the size is taken off to keep the panel's middle at 540,
        // 930 whatever its height.
        container.Parent!.Rect.Place(540 - panel / 2, 930 - height / 2, panel, height);
    }

    public void OnResetSelected() => Mark(null);

    private void OnSelected(ProfileAvatarSlotView? entry)
    {
        if (entry == null || !ProfileSystem.TryGetInstance(out ProfileSystem? profile)) return;
        profile.OnSelectAvatar(entry.AvatarName);
        // Selecting comes first, because SetUserAvatar isn't told which avatar is meant. If it
        // returns false, the old tick stays.
        if (profile.SetUserAvatar(null)) Mark(entry);
    }

    private void Mark(ProfileAvatarSlotView? selected)
    {
        // Goes over all entries, so at most one keeps its tick; null takes it from each of them.
        foreach (ProfileAvatarSlotView entry in avatarSlots) entry.SetSelected(entry == selected);
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(Address, "profile:look_title", 864, 900);
        // 752 is just three cells of 220 with two gaps of 46. FitPanel sets the real size on
        // opening.
        SceneObject entries = frame.Panel.Box("avatars", 56, Top, 752, 700);
        entries.Add(new GridLayout { CellSize = new(Cell), Spacing = new(Gap), Columns = Columns });
        // The method itself is handed over, so each call makes a new entry.
        frame.Root.Add(new PopupProfileAvatar { container = entries, entryTemplate = ProfileAvatarSlotView.Build });
        return frame.Root;
    }
}

/// <summary>One avatar to choose.</summary>
public sealed class ProfileAvatarSlotView : Component
{
    private AvatarData? avatarData;
    private Action<ProfileAvatarSlotView>? onSelected;

    /// <summary>Found on the same object unless it is set.</summary>
    public AvatarViewSlot? avatarViewSlot { get; set; }

    public SceneObject? selectedRoot { get; init; }

    public SceneObject? lockedRoot { get; init; }

    /// <summary>
    /// Empty before Init or without an avatar.
    /// </summary>
    public string AvatarName => avatarData?.avatarName ?? "";

    /// <summary>
    /// Asked anew each time; without an AvatarSystem an avatar counts as locked.
    /// </summary>
    private bool IsUnlocked => avatarData != null && AvatarSystem.TryGetInstance(out AvatarSystem? avatars) && avatars.IsAvatarUnlocked(AvatarName);

    public void Init(AvatarData? avatar, AvatarFrameData? frame, Action<ProfileAvatarSlotView>? selected)
    {
        (avatarData, onSelected) = (avatar, selected);
        if (!avatarViewSlot.Exists()) avatarViewSlot = Object.Get<AvatarViewSlot>();
        if (avatarViewSlot.Exists()) avatarViewSlot.SetData(avatar, frame, UserGender.None);
        SetSelected(false);
        // Comes after avatarData is set, since IsUnlocked reads it. The lock is drawn only here,
        // while OnClick checks again at the tap.
        if (lockedRoot.Exists()) lockedRoot.Active = !IsUnlocked;
    }

    public void SetSelected(bool selected)
    {
        if (selectedRoot.Exists()) selectedRoot.Active = selected;
    }

    public void OnClick()
    {
        if (avatarData == null) return;
        if (IsUnlocked) onSelected?.Invoke(this);
        else ProfileSystem.ShowLocked();
    }

    public static SceneObject Build()
    {
        SceneObject entry = SceneObject.Ui("avatar");
        entry.Rect.SizeDelta = new(PopupProfileAvatar.Cell);
        entry.Area("touch", 0, 0, 220, 220, default);
        AvatarViewSlot face = entry.Avatar("face", 0, 0, 220);
        SceneObject locked = entry.Layer("locked"), selected = entry.Layer("selected");
        locked.Lock(110, 110, 90);
        selected.Tick(206, 16);
        ProfileAvatarSlotView view = entry.Add(new ProfileAvatarSlotView { avatarViewSlot = face, selectedRoot = selected, lockedRoot = locked });
        entry.MakeButton().Clicked += view.OnClick;
        return entry;
    }
}
