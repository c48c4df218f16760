/*
 * Tests the user record: saving and reading it back, the numbers kept per day, the report of
 * changed attributes and the counters per level. KVSession.Begin plays the part of a new start;
 * after it the stand's data is a fresh object read from storage. The stand's clock moves only when
 * a test moves it, which makes the day limits exact.
 */
namespace HammerHatch.Sdk.Tests.Core;

public sealed class RecordTests
{
    [Fact]
    public void TheRecordComesBackWholeButForItsSecrets()
    {
        using var stand = new SdkStand();
        KVDUserData data = stand.Data;
        data.u_lv_max = 12;
        data.u_ltv = double.PositiveInfinity; // must not keep everything else from being written
        data.m_Facebook_Token = "secret-token";
        data.m_Dic_ShowTimes["node"] = 3;
        data.userPropertyDic["mood"] = 2;
        data.AddListByUserAttribute("u_tag_list", "payer");
        data.AddPush(7, 100, 60);
        data.Save();
        // Looks into the file itself, since a secret dropped only on reading would already lie on
        // the disk.
        Assert.DoesNotContain("secret-token", File.ReadAllText(Path.Combine(stand.Folder, Preferences.FileName)));

        KVSession.Begin();
        KVDUserData read = stand.Data;
        // Shows that the values below were read from storage and not taken from the object in
        // memory.
        Assert.NotSame(data, read);
        Assert.Equal((12, 3, 2, "payer", ""), (read.u_lv_max, read.m_Dic_ShowTimes["node"], read.userPropertyDic["mood"], read.u_tag_list, read.m_Facebook_Token));
        Assert.Equal(["100", "60"], read.GetPush(7)!);
        // The infinite value comes back as zero, while the rest of the record is whole.
        Assert.False(read.m_List_Push.Count == 0 || read.u_ltv != 0);
    }

    [Fact]
    public void ARecordThatCannotBeReadIsKeptAside()
    {
        using var stand = new SdkStand();
        // JSON that breaks off after the colon, so it cannot be parsed.
        KVStorage.SetString("KVDUserData", "{\"u_lv_max\":");
        KVSession.Begin();
        Assert.Equal(0, stand.Data.u_lv_max);
        // The unreadable text is kept under a second key and the record starts empty; without the
        // copy the next save would overwrite it.
        Assert.Equal("{\"u_lv_max\":", KVStorage.GetString("KVDUserData.bad"));
        KVDUserData data = stand.Data;
        KVDUserData.SetData("nonsense"); // a bad text from elsewhere changes nothing
        Assert.Same(data, stand.Data);
    }

    [Fact]
    public void ANewDateBeginsTodaysNumbersAnew()
    {
        using var stand = new SdkStand();
        KVDUserData data = stand.Data.Today();
        (data.today_ad_video_times, data.u_ad_video_times) = (4, 4);
        data.StartOnline();
        stand.Pass(90);
        // Ninety seconds count as one full minute, rounded down.
        Assert.Equal(1, data.GetTodayOnlineTime());
        // Two days on, today's count is back at 0 while the total stays at 4; the day number and
        // the gap since the last opening are both 2.
        stand.Pass(2 * 86400);
        Assert.Equal((0, 4, 2, 2), (data.GetTodayVideoTimes(), data.u_ad_video_times, data.GetDayN(), data.m_Int_DayGapOpen));
    }

    [Fact]
    public void OnlyChangedAttributesAreReported()
    {
        using var stand = new SdkStand();
        KVDUserAttributeMgr_New detector = KVDUserAttributeMgr_New.Instance;
        // Before Start nothing is reported, whatever the record holds.
        Assert.Empty(detector.GetUserAttribute());
        detector.Start();
        // Takes the first report away, so that the next one holds only what changed since.
        detector.GetUserAttribute();
        stand.Data.u_lv_max = 5;
        Assert.Equal(["u_lv_max"], detector.GetUserAttribute().Keys);
        Assert.Empty(detector.GetUserAttribute());
    }

    [Fact]
    public void RecentLevelsAreSummedBelowTheHighestBegun()
    {
        using var stand = new SdkStand();
        KVDUserData data = stand.Data;
        data.u_lv_maxStart = 10;
        // The highest begun level, 10, is left out. The last three below it are 9, 9 and 8, making
        // 3 starts; level 6 makes it 4 within five levels, and level 3 makes it 5 within seven.
        foreach (int level in new[] { 10, 9, 9, 8, 6, 3 }) data.AddLvTimesStartPre(level);
        data.InitAllLvTimesStartPre();
        Assert.Equal((3, 4, 5), (data.c_lv_times_start_pre3, data.c_lv_times_start_pre5, data.c_lv_times_start_pre7));
        Assert.Equal([1, 2], [data.AddLvTimesSuccess(4, "main", ""), data.AddLvTimesSuccess(4, "main", "")]);
        // Sets the count back to one success, so the next is the second again. "side" has a count
        // of its own and begins at 1.
        data.SetlvTimesSuccess(4, "main");
        Assert.Equal((2, 1), (data.AddLvTimesSuccess(4, "main", ""), data.AddLvTimesSuccess(4, "side", "")));
    }
}
