/*
 * Stages the home world around the hero for work at an anvil, by way of BattlePresentationControl.
 * Prepare stores the tool and starts loading its weapon prefab and the prop layout; GatherAtAnvil
 * then acquires a presentation, and LeaveAnvil gives it back. While the handle is held, a mount
 * coming or going, or the layout arriving late, stages the world again through StageWorld. Prepare
 * has to come first, since each request takes its tool from the hammer field. Dressing, striking
 * and posing leave the handle alone.
 */
using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Player;

namespace HammerHatch.Battle;

/// <summary>Lends the world of the home to the anvil. Places are world units from the hero.</summary>
public sealed class AnvilStage : IHeroStage
{
    private const string PropLayout = "props_gear";

    private BattlePresentationHandle? presentationHandle;
    private BattleGearData? hammer;
    /// <summary>
    /// What HasMount answered at the last staging; OnMountChanged compares against it.
    /// </summary>
    private bool isStagedForRider;

    /// <summary>The pets stand beside the anvil, where it hides nobody.</summary>
    public AnvilView OnFoot { get; init; } = new(new(0.42f, -1.38f, 0), 1.74f, [new(3.05f, 0.85f), new(3.35f, 0.05f), new(2.5f, 1.2f)]);

    /// <summary>From further away: a rider needs room over his head.</summary>
    public AnvilView Mounted { get; init; } = new(new(1, -1.05f, 0), 1.35f, [new(4.1f, 0.95f), new(4.45f, 0.1f), new(3.4f, 1.25f)]);

    public float cameraTransitionSeconds { get; init; } = 0.65f;
    public bool gearPetsFacePlayer { get; init; } = true;
    public float gearPetMoveSpeedMultiplier { get; init; } = 3.5f;
    public BattlePetFormationMoveMode gearPetMoveMode { get; init; } = BattlePetFormationMoveMode.FastSettle;
    public bool waitForPetsBeforeShowingProps { get; init; } = true;
    public float petReturnTimeoutSeconds { get; init; } = 2;
    public BattlePropLayoutData? gearPropLayout { get; set; }

    /// <summary>
    /// Null when the player unit is gone or of another type, and then Strike and SetTempo do
    /// nothing.
    /// </summary>
    private static UnitObjectPlayer? Hero => BattleUnitControl.PlayerUnit is UnitObjectPlayer hero && hero.Exists() ? hero : null;

    private static bool HasMount => MountSystem.TryGetInstance(out MountSystem? mounts) && mounts.GetEquippedMount() != null;

    public void Prepare(BattleGearData? tool)
    {
        hammer = tool;
        BattleUnitControl.LoadWeaponPrefabAsync(hammer, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable).Forget();
        LoadPropLayout().Forget();
    }

    public void GatherAtAnvil()
    {
        // Removed before it is added, so that a second call does not leave OnMountChanged
        // registered twice.
        EventManager.StopListening<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountChanged);
        EventManager.StartListening<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountChanged);
        StageWorld();
    }

    public void LeaveAnvil()
    {
        EventManager.StopListening<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountChanged);
        presentationHandle?.Dispose();
        // Null also tells LoadPropLayout, should it finish only now, not to stage the world again.
        presentationHandle = null;
    }

    public void Dress()
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.RefreshHomePlayerVisuals();
    }

    public void Strike() => Hero?.animationHandler?.PlayAttack();

    public void SetTempo(float speed)
    {
        if (Hero?.animationHandler?.animator is { } animator && animator.Exists()) animator.Speed = speed;
    }

    public Task<bool> DressAsync(SceneObject figure, BattleGearRuntimeSnapshot worn, bool? isFemale = null, string colors = "")
    {
        // Set before the gear goes on. With isFemale null the body keeps its gender and colors,
        // and the colors argument is ignored.
        if (isFemale != null && figure.Find<HeroFigure>() is { } body) (body.gender, body.colors) = (isFemale.Value ? UserGender.Female : UserGender.Male, colors);
        return BattleUnitControl.ApplyPlayerGearVisualsAsync(figure.Transform, worn);
    }

    public void Pose(SceneObject figure, bool isHappy)
    {
        if (figure.Get<UnitObjectPlayer>() is not { } hero) return;
        hero.PlayShowcaseIdle();
        if (isHappy) hero.PlayShowcaseHappy();
    }

    public void Trot(SceneObject figure, float speed)
    {
        if (BattleUnitVisualLayout.TryResolve(figure.Transform, out BattleUnitVisualLayout? layout)) layout.MountRoot.Object.Find<BattleMountAnimationHandler>()?.TrotOnTheSpot(speed);
    }

    private void StageWorld()
    {
        isStagedForRider = HasMount;
        AnvilView view = isStagedForRider ? Mounted : OnFoot;
        // Held until the new request is acquired: that makes a newer id current, so disposing the
        // old handle releases nothing. Disposed first, it would send camera and pets back and take
        // the tool from the hero's hand.
        BattlePresentationHandle? before = presentationHandle;
        presentationHandle = BattlePresentationControl.Acquire(new BattlePresentationRequest("gear_focus", view.CameraOffset, view.Zoom, cameraTransitionSeconds)
        {
            PausePlayerMovement = true,
            // Nobody forges with a bow, and a knife would stick in the anvil.
            Tool = hammer,
            PetFormationOffsets = view.PetOffsets,
            PetReturnTimeoutSeconds = petReturnTimeoutSeconds,
            PropLayout = gearPropLayout,
            PetFormationFacesPlayer = gearPetsFacePlayer,
            PetFormationMoveSpeedMultiplier = gearPetMoveSpeedMultiplier,
            PetFormationMoveMode = gearPetMoveMode,
            WaitForPetFormationBeforeProps = waitForPetsBeforeShowingProps,
        });
        // The new staging has taken its place: nobody runs home in between.
        before?.Dispose();
    }

    private void OnMountChanged(MountEquippedChangedArgs? args)
    {
        // Swapping one mount for another keeps HasMount true and the view as it is; only a change
        // between none and some stages anew.
        if (presentationHandle != null && HasMount != isStagedForRider) StageWorld();
    }

    private async Task LoadPropLayout()
    {
        // A layout that is already set is kept and not loaded again.
        gearPropLayout ??= await GameAsset.GetScriptableAsync<BattlePropLayoutData>(PropLayout);
        // If GatherAtAnvil ran before the layout came, its request carried none and showed no
        // props, so the world is staged once more.
        if (presentationHandle != null) StageWorld();
    }
}

/// <summary>How the anvil sees the world.</summary>
/// <param name="Zoom">Larger is nearer.</param>
/// <param name="PetOffsets">One for each pet.</param>
public sealed record AnvilView(Vector3 CameraOffset, float Zoom, IReadOnlyList<Vector2> PetOffsets);
