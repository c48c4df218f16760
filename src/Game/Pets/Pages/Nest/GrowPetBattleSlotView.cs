/*
 * Shows one fighting place as locked, empty or taken, and lets a newly chosen pet jump onto its
 * stand. SetData settles the case, switches the parts and notes whether the pet is a new one; the
 * showcase then raises Appeared, and Arrive plays the jump if that note is set. OnClick answers
 * from the state that SetData left behind. Disabling the view makes the next SetData count as a
 * first showing, which plays no jump.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>One of the places for pets that fight: a stand with a pet on it, an empty one, or one that the campaign still has to open.</summary>
public sealed class GrowPetBattleSlotView : Component
{
    /// <summary>
    /// The last two steer the jump: isNew is set by SetData and used up by Arrive.
    /// </summary>
    private bool isUnlocked, hasBeenShown, isNew;
    private string unlockLevelLabel = "", equippedPetInstanceId = "";

    public required SceneObject objLocked { get; init; }

    /// <summary>Says which level opens it.</summary>
    public required Label textLocked { get; init; }

    public required SceneObject objEmpty { get; init; }

    /// <summary>Somebody could stand here.</summary>
    public required SceneObject objPin { get; init; }

    public required Image Stand { get; init; }

    public required PetShowcase Showcase { get; init; }

    /// <param name="requiredLevelLabel">"4-1".</param>
    /// <param name="showRedDot">It is the next place to fill, and there is somebody for it.</param>
    public void SetData(bool unlocked, string requiredLevelLabel, GrowPetEntry? pet, bool showRedDot)
    {
        // Kept before the next line overwrites it, to tell a new pet from the same one shown
        // again.
        string before = equippedPetInstanceId;
        (isUnlocked, unlockLevelLabel, equippedPetInstanceId) = (unlocked, requiredLevelLabel, unlocked && pet?.petData.unitData != null ? pet.userPet.instanceId : "");
        // A pet without unit data was given no id above, so its place counts as empty.
        bool isEmpty = unlocked && equippedPetInstanceId.Length == 0;
        Stand.Sprite = KitArt.Sprite(unlocked ? "pet_stand" : "pet_stand_locked");
        objLocked.Active = !unlocked;
        objEmpty.Active = isEmpty;
        objPin.Active = isEmpty && showRedDot;
        if (!unlocked) textLocked.Say("spell:reach", UILocalizationArgument.Raw(requiredLevelLabel));
        // Covers locked places too, whose id is empty whatever pet was passed in.
        if (equippedPetInstanceId.Length == 0) Showcase.Clear();
        else
        {
            // On a first showing this is false. If pet A is then replaced by B it is true, and if
            // B is shown again it is false. It has to be set before Show, since Arrive reads it
            // once the pet appears.
            isNew = hasBeenShown && equippedPetInstanceId != before;
            Showcase.Show(pet!);
        }
        // Set last, because the comparison above needs the value from before this call.
        hasBeenShown = true;
    }

    public void OnClick()
    {
        // The label was stored by SetData for this message.
        if (!isUnlocked) ToastManager.Instance.Show(LocalizationResolver.GetLocalization("feature:dynamic.complete_level_x_to_unlock", [unlockLevelLabel]));
        else if (equippedPetInstanceId.Length > 0 && GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) system.OpenPetInfo(equippedPetInstanceId);
        else ToastManager.Instance.Show(LocalizationResolver.GetLocalization("pet:toast.missing_pet"));
    }

    /// <summary>
    /// The jump waits for the showcase's signal, so that it is the new pet that moves.
    /// </summary>
    protected override void OnCreate() => Showcase.Appeared += Arrive;

    /// <summary>
    /// Pets that already stood here do not jump again when the page comes back.
    /// </summary>
    protected override void OnDisable() => hasBeenShown = false;

    /// <summary>Whoever has just been chosen jumps onto his stand.</summary>
    private void Arrive()
    {
        if (!isNew) return;
        // Cleared at once, so one choice gives one jump even if the pet appears again.
        isNew = false;
        RectTransform pet = Showcase.Rect;
        // Finishes a running jump, so that the position read next is the resting place and not a
        // point on the way.
        Tween.KillAll(pet, complete: true);
        Vector2 home = pet.AnchoredPosition;
        pet.AnchoredPosition = home + new Vector2(0, -260);
        // Rises from 260 below the stand to 70 above it and drops home. Only then is the stand
        // pressed flat and springs back, as if under the landing. All of it belongs to the pet as
        // target, so KillAll above ends the stand's part as well.
        Tween.Sequence().WithTarget(pet).Unscaled()
            .Append(pet.TweenAnchored(home + new Vector2(0, 70), 0.26f).WithEase(Ease.OutQuad))
            .Append(pet.TweenAnchored(home, 0.16f).WithEase(Ease.InQuad))
            .Append(Stand.Transform.TweenScale(new Vector2(1.06f, 0.88f), 0.06f).WithEase(Ease.OutQuad))
            .Append(Stand.Transform.TweenScale(1, 0.2f).WithEase(Ease.OutBack));
        Showcase.Cheer();
    }

    /// <param name="scene">A window into a landscape.</param>
    /// <param name="x">Middle of the stand.</param>
    /// <param name="y">Where feet stand.</param>
    public static GrowPetBattleSlotView Build(SceneObject scene, int index, float x, float y)
    {
        // Begins 150 left of x and at the top of the scene. Inside it the middle is therefore
        // always 150, while heights stay those of the scene; the box ends 50 below the feet.
        SceneObject slot = scene.Box("stand_" + index, x - 150, 0, 300, y + 50);
        // Draws nothing, but makes the whole box take touches and not just the stand.
        Image touch = slot.Add(new Image { Color = Engine.Drawing.Rgba.Clear });
        touch.CatchesTouches = true;
        Image stand = slot.Icon("stand", "pet_stand", 150, y + 8, 84);
        SceneObject empty = slot.Layer("empty");
        empty.Icon("plus", "icon_glyph_plus", 150, y - 10, 56).Color = KitColors.White.WithAlpha(0.75f);
        SceneObject pin = slot.Icon("pin", "icon_glyph_down", 150, y - 110, 84).Object;
        pin.Add(new TweenOffset { to = new(0, -18), duration = 0.5f, Ease = Ease.InOutQuad, Swings = true });
        UIShowcaseSlot window = slot.Showcase("pet", 150, y, 400);
        PetShowcase showcase = window.Object.Add(new PetShowcase { Slot = window, Room = new(300, y - 16), MostScale = 0.88f, Owner = nameof(GrowPetBattleSlotView) });
        SceneObject locked = slot.Layer("locked");
        locked.Lock(150, y - 66, 108);
        Label level = locked.Pill("level", Words.Plain(), 150, y - 158, 230, 56);
        var view = slot.Add(new GrowPetBattleSlotView { objLocked = locked, textLocked = level, objEmpty = empty, objPin = pin, Stand = stand, Showcase = showcase });
        slot.MakeButton().Clicked += view.OnClick;
        return view;
    }
}
