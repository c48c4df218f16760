namespace HammerHatch.Play.Tests.Start;

/// <summary>What the next start finds of the last one.</summary>
public sealed class SaveOverStartsTests
{
    /// <summary>Time away is paid by the save's time stamp; the backup made at each start stands in for a save that is damaged later.</summary>
    [Fact]
    public void TheNextStartKnowsHowLongThePlayerWasAwayAndADamagedSaveCostsLittle()
    {
        const int Away = 7200;
        using PlayedGame game = new PlayedGame().ToHome();
        game.Frames(60, 60);
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 7);
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        game.Now = TimeManager.Instance.GetCurrentTimeStamp() + Away;
        Task<bool> saved = GameSaver.Instance.SaveNowAsync("test");
        Assert.True(game.Program.RunUntil(() => saved.IsCompleted, frame: 0) && saved.Result);

        game.CloseAndStart();
        Assert.Equal(Away, TimeManager.Instance.secAFK);
        game.Run(() => !GameSaver.Instance.HasUnwrittenSave); // the backup is a write too

        game.Program.Dispose();
        File.WriteAllText(ReadWrite.UserDataPath, "{ \"moduleData\": ");
        game.CloseAndStart();
        Assert.Equal(coins, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
    }
}
