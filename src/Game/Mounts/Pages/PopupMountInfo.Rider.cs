/*
 * Puts the hero on an owned mount, or shows an unowned one by itself, and plays the movements of
 * riding off and improving. ShowRider starts Seat, which loads and dresses the hero over several
 * frames; riderRequestId tells it after each wait whether its result is still wanted. Movements
 * start from seat, and ForgetRider undoes them along with any pending request.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

// Who is seen in the window: the hero in the saddle, or a mount that does not know him yet.
public sealed partial class PopupMountInfo
{
    private const string HeroAddress = "player";
    private const float RideSeconds = 0.32f, WindowWidth = 836;

    /// <summary>
    /// Empty while no rider is wanted; LandPasses reads it too and then keeps the land still.
    /// </summary>
    private string shownMountId = "";
    private int riderRequestId;
    private bool isRidingOff;
    private Vector2 seat;

    public required UIShowcaseSlot Rider { get; init; }

    /// <summary>The mount by itself.</summary>
    public required FigurePlace Alone { get; init; }

    public required SceneObject Sparkles { get; init; }

    private void ShowRider(MountInfoSnapshot mount)
    {
        Alone.Show(mount.isOwned ? "" : mount.mountData.battlePrefab.Address ?? "");
        string wanted = mount.isOwned ? mount.mountId : "";
        // The same mount is kept only while its view still exists; otherwise the rider is set up
        // again.
        if (shownMountId == wanted && (wanted.Length == 0 || Rider.TargetImage?.View != null)) return;
        riderRequestId++;
        shownMountId = wanted;
        Rider.Clear();
        if (wanted.Length > 0) Seat(wanted, riderRequestId).Forget(exception => GLog.LogError("=== PopupMountInfo: rider showcase failed ===\n" + exception));
    }

    private async Task Seat(string mountId, int request)
    {
        if (await GameAsset.GetPrefabAsync(HeroAddress) is not { } template)
        {
            GLog.LogError("=== PopupMountInfo: player prefab not found - " + HeroAddress + " ===");
            return;
        }
        // The request is checked before ShowAndGetObject, so an outdated one cannot place its hero
        // over a newer one.
        if (request != riderRequestId || !this.Exists() || Rider.ShowAndGetObject(template) is not { } hero || HeroStage.Current is not { } stage || !GearSystem.TryGetInstance(out GearSystem? gear)) return;
        BattleGearRuntimeSnapshot worn = gear.BuildBattleGearRuntimeSnapshot();
        // The hero wears his own gear but sits on the mount being looked at, even if he rides
        // another.
        worn.mountId = mountId;
        await stage.DressAsync(hero, worn);
        // Dressing takes time as well: by now another mount may be shown or the hero cleared away.
        if (request != riderRequestId || !hero.Exists()) return;
        stage.Pose(hero, isHappy: false);
        stage.Trot(hero, TrotSpeed);
    }

    private void ForgetRider()
    {
        riderRequestId++;
        shownMountId = "";
        isRidingOff = false;
        // Running tweens go first, or they would move the rider away from the seat again.
        Tween.KillAll(Rider.Rect);
        Rider.Rect.AnchoredPosition = seat;
        Rider.Clear();
    }

    /// <summary>He leaves to the right, then the popup closes.</summary>
    private async Task RideOff()
    {
        // If the popup has been opened anew during the 0.32 seconds, this older ride must not
        // close it.
        int opening = Opening;
        AudioManager.PlayEffect("sfx_mount_ride", AudioSFXChannel.UI);
        await Rider.Rect.TweenAnchored(seat + new Vector2(WindowWidth, 0), RideSeconds).WithEase(Ease.InQuad).Unscaled();
        if (opening == Opening && this.Exists()) OnClose();
    }

    /// <summary>It rears up, and it sparkles.</summary>
    private void PlayImproved(bool isStar)
    {
        AudioManager.PlayEffect(isStar ? "sfx_mount_star" : "sfx_ui_level_up", AudioSFXChannel.UI);
        Sparkles.Active = true;
        Sparkles.RestartParticles();
        // A second improvement during the hop starts again from the seat. WithTarget is what lets
        // KillAll find the sequence.
        Tween.KillAll(Rider.Rect);
        Rider.Rect.AnchoredPosition = seat;
        Tween.Sequence().WithTarget(Rider.Rect).Unscaled()
            .Append(Rider.Rect.TweenAnchored(seat + new Vector2(0, 40), 0.14f).WithEase(Ease.OutQuad))
            .Append(Rider.Rect.TweenAnchored(seat, 0.14f).WithEase(Ease.InQuad));
    }
}
