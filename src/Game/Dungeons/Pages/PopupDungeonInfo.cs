/*
 * Shows one dungeon at the player's current level and starts a fight or a sweep in it. OnOpen
 * checks the arguments and subscribes to item changes; Refresh reads the level and the rewards and
 * fills the widgets. Both buttons hand over to DungeonSystem, and a challenge without a key goes
 * through a film offer instead. Changes of the key item come back through OnItemChanged, and
 * isSweepRequestRunning keeps a second sweep from starting while one is awaited.
 */
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

/// <summary>Asks what waits behind a door.</summary>
public sealed class PopupDungeonInfoArgs() : PopupArgs(RushSystem.PopupDungeonInfoName)
{
    public DungeonData? dungeonData;

    /// <summary>The key that it costs.</summary>
    public string entryCostItemName = "";

    /// <summary>Where a fight leads back to.</summary>
    public BattleReturnDestination returnDestination;
}

/// <summary>One dungeon before the fight: its level, what it brings, and the ways in. The other file builds the popup.</summary>
public sealed partial class PopupDungeonInfo : PopupBase<PopupDungeonInfoArgs>
{
    private const string KeyAdPromptLocalizationKey = "dungeon:watch_ad_get_one_key", KeyRefusedTextKey = "dungeon:key_refused";

    private readonly FilmOffer keyOffer = new(nameof(PopupDungeonInfo));
    /// <summary>
    /// Set around the awaited sweep and cleared in OnOpen, because a sweep from an earlier opening
    /// does not clear it.
    /// </summary>
    private bool isSweepRequestRunning;

    private string Key => Args.entryCostItemName;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        isSweepRequestRunning = false;
        // Faulty arguments close the popup before the subscription below, so no item event is
        // handled for them.
        if (Args.dungeonData == null || string.IsNullOrEmpty(Key))
        {
            GLog.LogError("=== PopupDungeonInfo: DungeonData 或钥匙ID未配置 ===");
            OnClose();
            return;
        }
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
    }

    public override void Refresh()
    {
        if (Args.dungeonData is not { } dungeon) return;
        int level = DungeonSystem.userdata.GetLevel(dungeon.dungeonName);
        ShowDoor(dungeon);
        TextDifficulty.Text = Plain(level);
        // A failed lookup gives an empty row, so rewards shown earlier do not stay.
        Rewards.Show([.. (DungeonSystem.TryGetConfiguredDungeonRewards(dungeon.dungeonName, level, out List<RewardArgs> rewards) ? rewards : [])
            .Select(static reward => new Loot(ItemUtility.GetItemIcon(reward.itemName), Plain(reward.num)))]);
        ShowButtons(canSweep: DungeonRules.SweptLevel(level) > 0);
        RefreshKey();
        RefreshSweepButton();
    }

    /// <summary>Goes in; without a key, offers a film for one. The popup closes once the battle has taken over.</summary>
    public void OnButtonChallenge()
    {
        // The instance is fetched last in this test, so the final branch can rely on it. OnClose
        // is handed over as a callback and not called here.
        if (Args.dungeonData == null || string.IsNullOrEmpty(Key) || !DungeonSystem.TryGetInstance(out DungeonSystem? dungeons))
            GLog.LogError("=== PopupDungeonInfo: 挑战Dungeon时系统或入口数据未初始化 ===");
        else if (ItemControl.CountOwned(Key) < 1) OpenKeyAdPrompt();
        else dungeons.OnPlayDungeon(Args.dungeonData, Key, OnClose, Args.returnDestination);
    }

    public void OnButtonSweep()
    {
        // The sweep sets the flag before its first await, so a second tap finds it already set.
        if (!isSweepRequestRunning) SweepPreviousLevelAsync().Forget();
    }

    private async Task SweepPreviousLevelAsync()
    {
        if (!DungeonSystem.TryGetInstance(out DungeonSystem? dungeons))
        {
            GLog.LogError("=== PopupDungeonInfo: DungeonSystem 未初始化 ===");
            return;
        }
        // Compared after the await: a sweep that ends under another Opening leaves the flag and
        // the button of that one alone.
        int opening = Opening;
        isSweepRequestRunning = true;
        RefreshSweepButton();
        // The finally block also runs when the sweep throws, so a failure does not leave the
        // button locked.
        try { await dungeons.TrySweepPreviousLevelAsync(Args.dungeonData, Key); }
        finally
        {
            if (opening == Opening && this.Exists())
            {
                isSweepRequestRunning = false;
                RefreshSweepButton();
            }
        }
    }

    private void OpenKeyAdPrompt()
    {
        // The film ends later, when Args may have changed, so the callback gets the key that was
        // asked for.
        string key = Key;
        if (RushSystem.Doors.FirstOrDefault(door => door.KeyItemName == key) is { } door)
            keyOffer.Ask(door.KeyFilm, KeyAdPromptLocalizationKey, () => OnKeyRewardedAdCompleted(key));
        else GLog.LogError("=== PopupDungeonInfo: 未找到钥匙对应的广告配置 item=" + key + " ===");
    }

    private static void OnKeyRewardedAdCompleted(string key)
    {
        // A missing system and a refused grant end alike, in a log entry and a toast.
        if (DungeonSystem.TryGetInstance(out DungeonSystem? dungeons) && dungeons.TryGrantEntryKeyByAd(key)) return;
        GLog.LogError("=== PopupDungeonInfo: 广告钥匙发放失败 item=" + key + " ===");
        ToastManager.Say(KeyRefusedTextKey);
    }

    /// <summary>To the last coin: one compares it with what comes.</summary>
    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void OnItemChanged(ItemChangeArgs args)
    {
        if (args.itemName != Key) return;
        // Comes before the flight, since ShowNewKey copies the sprite that is set here. A change
        // of +1 recounts and flies a key; -1 only recounts.
        RefreshKey();
        if (args.changeValue > 0) ShowNewKey();
    }
}
