using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>The lobby: the first page at home, and the one that all others lead back to.</summary>
public sealed class LobbySystem : Singleton<LobbySystem>, ILobby
{
    private const string IntroductionId = "plot_seq_ftue_001_intro";

    /// <summary>Whether the story's beginning still has to be shown.</summary>
    public bool IsStartupSequencePending => SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue) && queue.HasPendingPlotSequence(IntroductionId);

    public bool IsStage => UILobby.Current is { Controls.Active: false };

    /// <summary>Makes the page. The game does not start without it.</summary>
    public async Task Init()
    {
        ModeHomeControl.Lobby = this;
        FeatureUtility.OnAddFeature(ModeHomeControl.LobbyPage, Open);
        await UIMain.Instance.CreateModeSubPage(ModeHomeControl.LobbyPage, "home");
        await FeatureCoverControl.Preload();
    }

    /// <summary>Brings the lobby to the front and up to date. The very first time, the story begins.</summary>
    public void Open()
    {
        ModeHomeControl.OpenIfNotCurrent(ModeHomeControl.LobbyPage);
        if (UILobby.Current.Exists()) UILobby.Current.Refresh();
        if (GameData.userData?.userProgress is { isFirstGame: true } && SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue) && !IsStartupSequencePending)
            queue.AddPlotSeq(IntroductionId, SequenceTriggerPhase.HomeWorldReady, false);
    }

    /// <inheritdoc/>
    public bool SetStage(bool isStage)
    {
        if (!UILobby.Current.Exists() || isStage && ModeHomeSelectionState.CurrentPage != ModeHomeControl.LobbyPage) return false;
        UILobby.Current.SetStage(isStage);
        UIModeHome.Current?.SetStage(isStage);
        return true;
    }
}
