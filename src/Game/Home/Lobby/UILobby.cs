using HammerHatch.Assets;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>The lobby's page: the hero in the land, everything that can be opened from here, and the next fight.</summary>
public sealed class UILobby : TabPage
{
    public const string Address = UIModeHome.PagePrefix + ModeHomeControl.LobbyPage;

    private const string Ambience = "amb_lobby_meadow";

    /// <summary>The lobby of the running game; null before it is shown for the first time.</summary>
    internal static UILobby? Current { get; private set; }

    public override PageLook Look { get; } = new("header_lobby");

    public required LobbyWorld World { get; init; }

    public required LobbyCampaign Campaign { get; init; }

    /// <summary>Everything but the world.</summary>
    public required SceneObject Controls { get; init; }

    public required SceneObject Chest { get; init; }

    /// <summary>Opens what is known of the chapter.</summary>
    public required SceneObject Info { get; init; }

    public required Button Fight { get; init; }

    public required Label Stage { get; init; }

    public required Button Profile { get; init; }

    /// <summary>Brings everything up to date with the player's progress.</summary>
    public override void Refresh()
    {
        int completed = CampaignSystem.GetCompletedLevelCount();
        World.ShowHero();
        Campaign.ShowCurrent();
        // Whoever begins finds one thing to do.
        Chest.Active = Info.Active = completed > 0;
        Stage.Text = LocalizationResolver.GetDynamicStageText(CampaignSystem.GetCurrentLevelNumber());
        bool hasLevels = CampaignSystem.GetTotalLevelCount() > 0;
        Fight.Interactable = hasLevels;
        Fight.SetLook(hasLevels ? ButtonLook.Primary : ButtonLook.Disabled);
        Profile.Interactable = FeatureUtility.HasFeatureAction("feature_profile");
    }

    /// <summary>Leaves only the world, for a scene of the story.</summary>
    public void SetStage(bool isStage) => Controls.Active = !isStage;

    /// <summary>A look inside. There is nothing to win.</summary>
    public void OnChest() => RewardSystem.ShowChestOpen(new RewardChestOpenArgs { chestName = "chest_normal_1", chestRarity = AllChest.OldChest });

    /// <summary>Begins the level that comes next, whatever chapter is looked at.</summary>
    public void OnFight() => CampaignSystem.Instance.OnStartCampaign();

    /// <summary>Shows whom one meets there, and what it brings.</summary>
    public void OnInfo() => CampaignSystem.Instance.OpenCampaignInfo();

    protected override void OnCreate() => Current = this;

    protected override void OnShow()
    {
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlayAMBWithFade(Ambience, 1);
    }

    /// <summary>What comes next may have its own by now.</summary>
    protected override void OnHide()
    {
        if (AudioManager.TryGetInstance(out AudioManager? audio) && audio.CurrentAMB == Ambience) audio.StopAMB();
    }

    protected override void OnDestroy()
    {
        if (Current == this) Current = null;
    }
}
