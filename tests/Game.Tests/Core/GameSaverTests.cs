/*
 * Checks when the GameSaver writes, and what ends up in the file. A registered counter is the
 * record: Do raises it by one and triggers an action, and Written waits for a running save and
 * reads the number back, so the value shows which moment was saved. An ordinary save soon after
 * another waits and is joined with later ones; urgent actions, quitting and minimising do not
 * wait. The registry of records is static, so the entry has to be removed after the test.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class GameSaverTests : TestGame
{
    private sealed class Counter
    {
        public int value;
    }

    private readonly GameSaver saver;
    private Counter counter = new();

    public GameSaverTests()
    {
        UserDataManager.Register("TestCounter", () => counter, record => counter = record);
        AllAction.Initialize(new ActionDataCollection
        {
            listActionData =
            [
                new ActionData { actionName = "action_soon", isSave = true },
                new ActionData { actionName = "action_now", isSave = true, isHighPrioritySave = true },
                new ActionData { actionName = "action_none" },
            ],
        });
        GameData.Init();
        saver = Scenes.Create("[GameSaver]").Add<GameSaver>();
        saver.Init();
    }

    public override void Dispose()
    {
        UserDataManager.entries.Remove("TestCounter");
        base.Dispose();
    }

    private void Do(string action)
    {
        // Counts before the trigger, and also for actions that do not save, so the number in the
        // file tells how many actions it includes.
        counter.value++;
        ActionControl.OnTriggerAction(action);
    }

    /// <summary>The value in the file, once nothing is being written; 0 without a file.</summary>
    private int Written()
    {
        // Waits only for a save already under way, not for one held back by the delay; that is why
        // the old value can still be read while a save waits.
        Complete(saver.WaitForActiveSaveAsync());
        return ReadWrite.ReadUserData()?.moduleData?["TestCounter"].To<Counter>().value ?? 0;
    }

    [Fact]
    public void TheFirstSaveGoesAtOnceAndThoseSoonAfterTogether()
    {
        Do("action_none");
        Assert.Equal(0, Written());
        Do("action_soon");
        Assert.Equal(2, Written());
        for (int i = 0; i < 3; i++) Do("action_soon");
        Assert.Equal(2, Written());
        // Three requests came during the delay and each replaced the one waiting before it, so two
        // were cancelled and the third later writes 5.
        Assert.Equal(2, saver.cancelledSaveCount);
        Frames(19);
        Assert.Equal(2, Written());
        Frames(2);
        Assert.Equal(5, Written());
    }

    [Fact]
    public void AnUrgentActionTakesTheWaitingSaveAlong()
    {
        Do("action_now");
        Assert.Equal(1, Written());
        Do("action_soon");
        Do("action_now");
        Assert.Equal(3, Written());
        // The waiting save is cancelled, not written as well, since the urgent one already
        // contains its change.
        Assert.Equal(1, saver.cancelledSaveCount);
    }

    /// <summary>What asks for a save in the middle of something is saved with all of it, once.</summary>
    [Fact]
    public void TheRecordIsSavedAsTheFrameLeavesIt()
    {
        List<int> written = [];
        // Registering the same name again replaces the entry. The new getter notes the value when
        // the record is fetched, so the list shows how often, and in which state, it was saved.
        UserDataManager.Register("TestCounter", () => { written.Add(counter.value); return counter; }, record => counter = record);
        Do("action_now");
        Task<bool> middle = saver.SaveNowAsync("middle");
        counter.value = 5;
        Do("action_soon");
        Assert.True(Complete(middle));
        Assert.Equal(6, Written());
        // Three requests, one fetch: the counter went from 1 to 5 and then to 6 before the frame
        // ended.
        Assert.Equal([6], written);
    }

    /// <summary>After both no frame comes that would end the waiting.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void QuittingAndMinimisingWriteWhatWaits(bool isMinimised)
    {
        Do("action_soon");
        Written();
        // The first save has gone out at once, so this one has to wait, and only the pause or the
        // quit can write it.
        Do("action_soon");
        if (isMinimised) Runtime.NotifyPaused(true);
        else Runtime.Quit();
        // Reads the file directly, without Written: the save must be complete when the call
        // returns.
        Assert.Equal(2, ReadWrite.ReadUserData()!.moduleData!["TestCounter"].To<Counter>().value);
    }

    [Fact]
    public void AWriteInsideACallIsNotUndoneByAnOlderOne()
    {
        for (int i = 0; i < 50; i++)
        {
            counter.value = i;
            Task older = saver.SaveNowAsync("older");
            // Lets the older save get under way before the newer value is written inside the call.
            // When the older one ends, it must not put its value over the newer. Fifty rounds vary
            // how the two meet.
            Frames(1);
            counter.value = 1000 + i;
            saver.OnForceSave();
            Complete(older);
            Assert.Equal(1000 + i, Written());
        }
    }

    [Fact]
    public void AfterAResetBeganNothingIsWritten()
    {
        Task running = saver.SaveNowAsync("running");
        // Has to let the running save finish and refuse later ones; a late write would bring back
        // the deleted directory. Refused saves answer false and do not throw.
        Complete(saver.PrepareForUserDataResetAsync());
        Assert.True(running.IsCompleted);
        ReadWrite.DeleteUserData();
        Do("action_now");
        saver.OnForceSave();
        Assert.False(Complete(saver.SaveNowAsync("late")));
        Assert.False(Complete(saver.WaitForActiveSaveAsync()));
        Assert.False(Directory.Exists(ReadWrite.UserDataDir));
    }

    [Fact]
    public void AFailureIsToldAndTheNextSaveTriesAgain()
    {
        // A directory in the place of the file makes the write fail.
        Directory.CreateDirectory(ReadWrite.UserDataPath);
        TakeLog();
        Assert.False(Complete(saver.SaveNowAsync("blocked")));
        Assert.Contains(TakeLog(), line => line.StartsWith("=== GameSaver: 保存失败 - action: blocked", StringComparison.Ordinal));
        Directory.Delete(ReadWrite.UserDataPath);
        Assert.True(Complete(saver.SaveNowAsync("free")));
    }
}
