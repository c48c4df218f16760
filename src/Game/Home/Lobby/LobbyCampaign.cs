using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>
/// The chapter on the lobby: its land, its ten levels and how far the player is. Other chapters can be looked at, not entered; the
/// world behind the lobby goes along.
/// </summary>
public sealed class LobbyCampaign : Component
{
    private const int Levels = CampaignScheduleData.LevelsPerChapter;

    private int shownChapter;

    /// <summary>The newest wish for a chapter: what was loaded for an older one is not shown.</summary>
    private int request;

    /// <summary>The foreign chapter whose world stands. It must live until another world has taken its place.</summary>
    private CampaignStageDefinition? lookedAt;

    public required Label Title { get; init; }

    public required SceneObject Nodes { get; init; }

    public required Image Bar { get; init; }

    public required LockedLine Locked { get; init; }

    public required SceneObject Back { get; init; }

    public required SceneObject Next { get; init; }

    public required LobbyWorld World { get; init; }

    public required LobbyStage Stage { get; init; }

    private static int CurrentIndex => Math.Min(CampaignSystem.GetCompletedLevelCount(), CampaignScheduleData.TotalLevelCount - 1);

    private static int CurrentChapter => CurrentIndex / Levels + 1;

    /// <summary>Shows the chapter in which the player stands.</summary>
    public void ShowCurrent() => ShowAsync(CurrentChapter).Forget();

    public void Browse(int by) => ShowAsync(Math.Clamp(shownChapter + by, 1, CampaignScheduleData.ChapterCount)).Forget();

    /// <summary>Whoever leaves the lobby while looking ahead finds the own chapter behind the next page.</summary>
    protected override void OnDisable()
    {
        if (lookedAt != null && SequenceHostControl.IsActive) ShowCurrent();
    }

    protected override void OnDestroy()
    {
        request++;
        lookedAt?.Dispose();
        lookedAt = null;
    }

    private async Task ShowAsync(int chapter)
    {
        if (CampaignSystem.GetTotalLevelCount() < 1) return;
        int mine = ++request;
        CampaignStageDefinition? loaded = null;
        try
        {
            bool isOwn = chapter == CurrentChapter;
            if (isOwn) await CampaignStageRuntime.PreloadWindowAsync(CurrentIndex);
            else loaded = await CampaignStageRuntime.LoadPreviewAsync((chapter - 1) * Levels);
            LevelData? level = isOwn ? CampaignSystem.GetCurrentCampaignLevelData() : loaded!.LevelData;
            if (mine != request || !this.Exists() || level?.themeOverride is not { } theme) return;

            shownChapter = chapter;
            Title.Say("lobby:chapter_title", UILocalizationArgument.Raw(chapter.ToString(CultureInfo.InvariantCulture)), UILocalizationArgument.Localized(theme.displayKey));
            World.Show(theme.LandName, CampaignSchedule.HourOf(chapter));
            ShowProgress(chapter);
            // The own world is prepared by whoever brings the player home.
            if (isOwn && lookedAt == null || !BattleSystem.TryGetInstance(out BattleSystem? battle)) return;
            // A fight may begin while the world of another chapter is still on its way: it must not take the fight's place.
            bool stands = await battle.PrepareHomePreviewAsync(level, () => mine == request && this.Exists() && (isOwn || IsActiveAndEnabled));
            // Whoever comes home from a fight may have brought the own world first.
            if (stands || isOwn && mine == request) Stage.IsAbroad = !isOwn;
            if (stands) (loaded, lookedAt) = (lookedAt, loaded);
        }
        catch (Exception exception) { GLog.LogError("=== LobbyCampaign: 章节加载失败 ===\n" + exception); }
        finally { loaded?.Dispose(); }
    }

    private void ShowProgress(int chapter)
    {
        int done = CampaignSystem.GetCompletedLevelCount() - (chapter - 1) * Levels;
        bool isReached = done >= 0;
        Nodes.Active = isReached;
        Locked.Object.Active = !isReached;
        Title.Color = isReached ? KitColors.Gold : Rgba.Hex("E0D2EA");
        // A new player has nothing to look at yet.
        bool canBrowse = CampaignSystem.GetCompletedLevelCount() > 0;
        Back.Active = canBrowse && chapter > 1;
        Next.Active = canBrowse && chapter < CampaignScheduleData.ChapterCount;
        if (!isReached)
        {
            Locked.Say(LocalizationResolver.GetLocalization("lobby:win_first", [LevelUtility.GetChapterLevelLabel(chapter - 1, Levels)]));
            return;
        }
        Bar.FillAmount = Math.Clamp(done, 0, Levels - 1) / (Levels - 1f);
        for (int i = 0; i < Levels; i++) ShowNode(i, done);
    }

    private void ShowNode(int i, int done)
    {
        bool isDone = i < done, isCurrent = i == done, isBoss = i == Levels - 1;
        string state = isDone ? "done" : isBoss ? "boss" : isCurrent ? "current" : "next";
        SceneObject node = Nodes.At("level_" + (i + 1).ToString(CultureInfo.InvariantCulture))!;
        Image icon = node.At("icon")!.Get<Image>()!;
        float size = isCurrent ? 88 : isBoss && !isDone ? 78 : 56;
        icon.Sprite = KitArt.Sprite("wave_node_" + state);
        icon.Rect.Place(50 - size / 2, 50 - size / 2, size, size);
        Label number = node.At("number")!.Get<Label>()!;
        number.Size = isCurrent ? 32 : 26;
        number.Color = isCurrent ? KitColors.Gold : isDone ? KitColors.White : Rgba.Hex("CDB8DC");
    }
}
