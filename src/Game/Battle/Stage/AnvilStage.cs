using HammerHatch.Assets;
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>Lends the world of the home to the anvil. Places are world units from the hero.</summary>
public sealed class AnvilStage : IHeroStage
{
    private const string PropLayout = "props_gear";

    private BattlePresentationHandle? presentationHandle;

    public Vector3 cameraViewOffset { get; init; } = new(0.42f, -1.38f, 0);
    public float cameraViewZoom { get; init; } = 1.74f;
    public float cameraTransitionSeconds { get; init; } = 0.65f;
    public Vector2[] gearPetFormationOffsets { get; init; } = [new(2.35f, 0), new(2.15f, -0.72f), new(2.15f, 0.72f)];
    public bool gearPetsFacePlayer { get; init; } = true;
    public float gearPetMoveSpeedMultiplier { get; init; } = 3.5f;
    public BattlePetFormationMoveMode gearPetMoveMode { get; init; } = BattlePetFormationMoveMode.FastSettle;
    public bool waitForPetsBeforeShowingProps { get; init; } = true;
    public float petReturnTimeoutSeconds { get; init; } = 2;
    public BattlePropLayoutData? gearPropLayout { get; set; }

    private static UnitObjectPlayer? Hero => BattleUnitControl.PlayerUnit is UnitObjectPlayer hero && hero.Exists() ? hero : null;

    public void Prepare(BattleGearData? hammer)
    {
        BattleUnitControl.LoadWeaponPrefabAsync(hammer, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable).Forget();
        LoadPropLayout().Forget();
    }

    public void GatherAtAnvil()
    {
        LeaveAnvil();
        presentationHandle = BattlePresentationControl.Acquire(new BattlePresentationRequest("gear_focus", cameraViewOffset, cameraViewZoom, cameraTransitionSeconds)
        {
            PausePlayerMovement = true,
            PetFormationOffsets = gearPetFormationOffsets,
            PetReturnTimeoutSeconds = petReturnTimeoutSeconds,
            PropLayout = gearPropLayout,
            PetFormationFacesPlayer = gearPetsFacePlayer,
            PetFormationMoveSpeedMultiplier = gearPetMoveSpeedMultiplier,
            PetFormationMoveMode = gearPetMoveMode,
            WaitForPetFormationBeforeProps = waitForPetsBeforeShowingProps,
        });
    }

    public void LeaveAnvil()
    {
        presentationHandle?.Dispose();
        presentationHandle = null;
    }

    public void Dress()
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.RefreshHomePlayerVisuals();
    }

    public Task HoldAsync(BattleGearData weapon) =>
        BattleUnitControl.EquipPlayerWeaponAsync(Hero?.ViewRoot, weapon.Name, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable);

    public void Strike() => Hero?.animationHandler?.PlayAttack();

    public void SetTempo(float speed)
    {
        if (Hero?.animationHandler?.animator is { } animator && animator.Exists()) animator.Speed = speed;
    }

    public Task DressAsync(SceneObject figure, BattleGearRuntimeSnapshot worn) => BattleUnitControl.ApplyPlayerGearVisualsAsync(figure.Transform, worn);

    public void Pose(SceneObject figure, bool isHappy)
    {
        if (figure.Get<UnitObjectPlayer>() is not { } hero) return;
        hero.PlayShowcaseIdle();
        if (isHappy) hero.PlayShowcaseHappy();
    }

    private async Task LoadPropLayout()
    {
        gearPropLayout ??= await GameAsset.GetScriptableAsync<BattlePropLayoutData>(PropLayout);
        if (presentationHandle != null) GatherAtAnvil();
    }
}
