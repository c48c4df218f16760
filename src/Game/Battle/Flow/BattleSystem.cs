using HammerHatch.Core;

namespace HammerHatch.Battle.Flow;

/// <summary>What the one battle world is used for.</summary>
public enum BattleWorldState
{
    Unloaded = 0,
    Preparing = 1,

    /// <summary>It lives behind the pages at home.</summary>
    Preview = 2,
    Combat = 3,
}

/// <summary>Prepares the battle world, runs battles in it and leads back home. There is no world yet.</summary>
public sealed partial class BattleSystem : Singleton<BattleSystem>
{
    public BattleWorldState CurrentWorldState { get; private set; }

    public Task Init() => Task.CompletedTask;

    /// <summary>Lets the world live behind the lobby; true when it does.</summary>
    public Task<bool> PrepareHomePreviewAsync() => Task.FromResult(false);

    /// <summary>Runs the battle that waits in <see cref="BattleEntryService"/>, to its end.</summary>
    public Task OnBattleStart(BattleEntryCoverType entryCoverType) =>
        throw new InvalidOperationException("There is no battle world yet.");

    /// <summary>Ends what is left of a battle and brings the game home.</summary>
    public Task ReturnHomeAsync()
    {
        Game.Instance.OnChangeState(GameStates.Home);
        return Task.CompletedTask;
    }

    /// <summary>Takes the cover away that hid the loading; it never fails.</summary>
    public static Task CloseEntryCoverSafelyAsync(BattleEntryCoverType entryCoverType) => Task.CompletedTask;
}
