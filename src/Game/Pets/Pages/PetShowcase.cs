using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>
/// A living pet in a window. A pet that is shown or on its way is not made again, and of several only the one that was asked for last
/// appears.
/// </summary>
public sealed class PetShowcase : Component
{
    /// <summary>Seconds for which it is glad.</summary>
    private const float GladSeconds = 1.68f;

    private string pendingPetInstanceId = "", displayedPetInstanceId = "";
    private int showcaseRequestId;
    private IShowcaseFigure? figure;

    public required UIShowcaseSlot Slot { get; init; }

    /// <summary>Pixels that the pet may take.</summary>
    public required Vector2 Room { get; init; }

    /// <summary>Pixels for each unit of its drawing at the most.</summary>
    public required float MostScale { get; init; }

    /// <summary>Who speaks in the log.</summary>
    public required string Owner { get; init; }

    /// <summary>Raised when a pet stands there that was not there before.</summary>
    public event Action? Appeared;

    public void Show(GrowPetEntry pet)
    {
        string id = pet.userPet.instanceId;
        if (id == pendingPetInstanceId || id == displayedPetInstanceId && Slot.TargetImage?.View != null) return;
        Clear();
        pendingPetInstanceId = id;
        // Loading often ends within this call: the number is set before it.
        int request = ++showcaseRequestId;
        Load(pet, request).Forget(exception => Fail(request, "pet showcase failed - " + pet.petData.unitData?.unitName + " ===\n" + exception));
    }

    /// <summary>Shows nobody; whoever is on the way stays away.</summary>
    public void Clear()
    {
        showcaseRequestId++;
        pendingPetInstanceId = displayedPetInstanceId = "";
        figure = null;
        Tween.KillAll(this);
        Slot.Clear();
    }

    /// <summary>Lets it be glad for a moment.</summary>
    public void Cheer()
    {
        if (figure is not Component { Object: { } living } || !living.Exists()) return;
        figure.PlayShowcaseHappy();
        Tween.KillAll(this);
        Tween.Call(GladSeconds, Rest).WithTarget(this).Unscaled();
    }

    protected override void OnDisable() => Clear();

    private void Rest()
    {
        if (figure is Component { Object: { } living } && living.Exists()) figure.PlayShowcaseIdle();
    }

    private async Task Load(GrowPetEntry pet, int request)
    {
        string address = pet.petData.unitData?.unitName ?? "";
        Template? template = await GameAsset.GetPrefabAsync(address);
        if (request != showcaseRequestId || !this.Exists()) return;
        if (template == null)
        {
            Fail(request, "pet prefab not found - " + address + " ===");
            return;
        }
        if (Slot.ShowAndGetObject(template) is not { } shown)
        {
            Fail(request, "failed to create pet showcase - " + address + " ===");
            return;
        }
        if (shown.Get<IShowcaseFigure>() is not { } living)
        {
            Fail(request, "showcase pet is missing UnitObjectCommon - " + address + " ===");
            return;
        }
        Slot.FitShown(shown, Room, MostScale);
        GrowPetShowcaseVisualUtility.ApplyRankScale(shown, pet.petData.unitData!.enemyRank);
        living.PlayShowcaseIdle();
        figure = living;
        (pendingPetInstanceId, displayedPetInstanceId) = ("", pet.userPet.instanceId);
        Appeared?.Invoke();
    }

    private void Fail(int request, string message)
    {
        if (request == showcaseRequestId) Clear();
        GLog.LogError("=== " + Owner + ": " + message);
    }
}

/// <summary>Lets leaders among wakelings fit where ordinary pets stand.</summary>
public static class GrowPetShowcaseVisualUtility
{
    public const float EliteShowcaseScale = 0.75f, BossShowcaseScale = 0.55f;

    private const float SmallestScale = 0.01f;

    public static void ApplyRankScale(SceneObject? shown, EnemyRank rank, float eliteScale = EliteShowcaseScale, float bossScale = BossShowcaseScale)
    {
        if (shown == null) return;
        shown.Transform.LocalScale *= rank switch
        {
            EnemyRank.Boss => MathF.Max(SmallestScale, bossScale),
            EnemyRank.Elite => MathF.Max(SmallestScale, eliteScale),
            _ => 1,
        };
    }
}
