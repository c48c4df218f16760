/*
 * Takes the player from the plunder feature to a running duel. OnStartPlunder looks at the unlock
 * and the stock of boxes, then starts EnterPlunderAsync or offers the refill film.
 * EnterPlunderAsync has TryBuildLocalMatch draw up both squads from one seed, shows them on the
 * search page and gives level and match to BattleEntryService. The page stays open only if that
 * hand-over succeeds; otherwise it is closed here.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Names;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Rivals;

namespace HammerHatch.Plunder;

// The way in: somebody is looked for, found, and fought. The page of the search is the battle's cover: it ends by MatchingSystem.Close alone.
public partial class PlunderSystem
{
    private const string RefillFilm = "ad_rewarded_plunder_attempts", RefillQuestion = "plunder:watch_ad_restore_attempts";

    private readonly FilmOffer refillOffer = new(nameof(PlunderSystem));
    private bool isEntering;

    /// <summary>Goes out for lunch; with no box left, offers a film that brings all of them back.</summary>
    public void OnStartPlunder()
    {
        if (!IsUnlocked()) return;
        // The refresh fills a stock whose wait is over before it is counted, so no film is offered
        // for boxes that are due. Entering takes no box: Fight.Mark does that when a victory is
        // settled.
        if (RefreshRewardChestState().AvailableCount > 0) EnterPlunderAsync().Forget(static exception => GLog.LogError("=== PlunderSystem: 进入掠夺玩法异常 ===\n" + exception));
        else refillOffer.Ask(RefillFilm, RefillQuestion, static () => TryRestoreAllAttemptsByAd());
    }

    /// <summary>Looks for somebody and hands the battle over. A second call does nothing while the first one still runs.</summary>
    public async Task EnterPlunderAsync()
    {
        if (isEntering) return;
        // Set before the first await, so a second tap during the search already finds it. The
        // finally block clears it after an early return or an exception too.
        isEntering = true;
        MatchingSystem? matching = null;
        // Stays false through a failed build, a search that returned false, a refused entry and an
        // exception, so each of them closes the page in the finally block.
        bool isHandedOff = false;
        try
        {
            if (!TryBuildLocalMatch(out LevelData? level, out BattlePlunderMatchSnapshot? match, out int seed, out BattleOpponentStrengthTier tier)) return;
            if (!MatchingSystem.TryGetInstance(out matching))
            {
                GLog.LogError("=== PlunderSystem: MatchingSystem 未初始化 ===");
                return;
            }
            if (!await matching.PlayDemoAsync(BuildMatchingArgs(match, seed, tier))) return;
            // The duel borrows the current campaign level, so advanceProgress is off.
            var options = new BattleLaunchOptions { consumeEntryCost = false, grantRewards = true, advanceProgress = false, entryCoverType = BattleEntryCoverType.Matching };
            isHandedOff = BattleEntryService.TryEnter(level, BattleEntrySource.Plunder, match.OpponentSquad!.SquadId, options, null, match);
        }
        finally
        {
            if (!isHandedOff) matching?.Close();
            isEntering = false;
        }
    }

    /// <summary>Draws up both sides. Whoever has never stolen a lunch meets somebody weak.</summary>
    internal static bool TryBuildLocalMatch(
        [NotNullWhen(true)] out LevelData? level, [NotNullWhen(true)] out BattlePlunderMatchSnapshot? match, out int seed, out BattleOpponentStrengthTier tier)
    {
        level = CampaignSystem.GetCurrentCampaignLevelData();
        (match, seed, tier) = (null, 0, BattleOpponentStrengthTier.Weak);
        if (level == null || PlunderConfig.Current is not { } config || BattleConfig.Current is not { } battle)
        {
            GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== PlunderSystem: 掠夺配置未就绪 level={0}, plunderConfig={1}, battleConfig={2} ===",
                level?.levelName, PlunderConfig.Current != null, BattleConfig.Current != null));
            return false;
        }
        if (!GearSystem.TryGetInstance(out GearSystem? gear))
        {
            GLog.LogError("=== PlunderSystem: GearSystem 未初始化 ===");
            return false;
        }
        // Tier, name, avatar, gender and power ratio all hang on this seed. It is handed out
        // because BuildMatchingArgs derives the page's opponent from it again; another seed there
        // would show somebody else.
        seed = PlunderOpponentGenerator.CreateSeed();
        // A battle begun is what counts, not one won: until then the Weak set above stands.
        if (StatsSystem.HasStartedAnyPlunderBattle) tier = config.ResolveOpponentStrengthTier(seed);
        var display = new BattleParticipantDisplaySnapshot(
            AgentNameGenerator.GetNameInfo(seed).displayName, AvatarDynamicDataUtility.CreateDeterministic(seed), MatchingSystem.ResolveDeterministicVisibleGender(seed));
        // The player's squad is made first, since OfOpponent needs it beside the wanted power
        // ratio.
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer(LocalSquadId, gear);
        var wanted = new OpponentRequest(seed, tier, config.ResolveOpponentPowerRatio(tier, seed), display, FallbackOpponentSquadId);
        match = new(player, DuelSquads.OfOpponent(wanted, player, gear, config), battle.ResolvedPlunderOpponentSpawnOffset, config.maxBattleDuration);
        if (match.IsValid) return true;
        GLog.LogError("=== PlunderSystem: 生成的掠夺阵容快照无效 ===");
        // The caller gets no snapshot that failed its check.
        match = null;
        return false;
    }

    /// <summary>
    /// Needs a match that passed IsValid, as squads and heroes are used without a null check. A
    /// missing display falls back to the profile or to the seed's name. Avatars and gear are
    /// cloned, so that the page holds its own copies while the match goes on to the battle. A tier
    /// other than Weak or Strong shows as evenly matched.
    /// </summary>
    private static MatchingArgs BuildMatchingArgs(BattlePlunderMatchSnapshot match, int seed, BattleOpponentStrengthTier tier)
    {
        BattleParticipantDisplaySnapshot? local = match.LocalSquad!.Display, other = match.OpponentSquad!.Display;
        AgentNameInfo name = AgentNameGenerator.GetNameInfo(seed);
        ProfileSystem.TryGetCurrentAvatarDisplay(out AvatarData? avatar, out AvatarFrameData? frame);
        return new MatchingArgs
        {
            self = new()
            {
                displayName = local?.DisplayName ?? ProfileSystem.GetDisplayUserName(),
                languageCode = LocalizationControl.GetActiveLanguageCode(),
                avatarData = avatar,
                avatarFrameData = frame,
                avatarDynamic = local?.AvatarDynamic?.Clone(),
                gender = local?.Gender ?? UserGender.None,
                gearSnapshot = BattlePlunderSnapshotUtility.CloneGearSnapshot(match.LocalSquad.Hero!.GearSnapshot),
            },
            opponent = new()
            {
                displayName = other?.DisplayName ?? name.displayName,
                languageCode = string.IsNullOrWhiteSpace(name.languageCode) ? "en" : name.languageCode,
                avatarData = MatchingSystem.ResolveDeterministicAvatar(seed),
                avatarFrameData = MatchingSystem.ResolveDefaultAvatarFrame(),
                avatarDynamic = other?.AvatarDynamic?.Clone(),
                gender = other?.Gender ?? UserGender.None,
                gearSnapshot = BattlePlunderSnapshotUtility.CloneGearSnapshot(match.OpponentSquad.Hero!.GearSnapshot),
            },
            opponentDisplayType = tier switch
            {
                BattleOpponentStrengthTier.Weak => MatchingOpponentDisplayType.Weak,
                BattleOpponentStrengthTier.Strong => MatchingOpponentDisplayType.Strong,
                _ => MatchingOpponentDisplayType.EvenlyMatched,
            },
        };
    }
}
