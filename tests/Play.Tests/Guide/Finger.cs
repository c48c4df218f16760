using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Guide;

/// <summary>Somebody who does what the game shows him: he fights, takes what he is given, listens, and taps wherever the finger points.</summary>
internal static class Finger
{
    private const string Ring = "ui_tutorial/spotlight/rim";

    /// <summary>Frames that he waits for something to call him.</summary>
    private const int Patience = 900;

    /// <summary>Wears what beats the next level.</summary>
    public static void Arm(int level)
    {
        foreach (BattleGearType type in Enum.GetValues<BattleGearType>())
            if (GearSystem.userdata.storage.AddGear(GearSystem.GetStarterForgeGearName(type), Rarity.Common, 100, null, level) is { } piece)
                Assert.True(GearSystem.Instance.TryEquipGear(GearTab.Unit, piece.instanceId));
    }

    public static void Fight(HomeGame home)
    {
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleData.isBattleRunning);
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
    }

    /// <summary>Goes on until something is reached.</summary>
    /// <param name="closesOften">He leaves the game after each thing that he has done in a popup, and comes back.</param>
    public static void Follow(HomeGame home, Func<bool> isDone, bool closesOften = false)
    {
        string[] callers = ["ui_feature_unlock/tap", "ui_plot/tap", "btn_take", Ring];
        for (int taps = 0; !isDone(); taps++)
        {
            Assert.InRange(taps, 0, 60);
            int idle = 0;
            home.Game.Run(() => isDone() || Array.Exists(callers, home.Shows) || ++idle > Patience);
            // Who has something to show him waits behind this page.
            if (idle > Patience) home.Hand.Type("", InputKeys.Escape);
            home.Hand.Wait(20);
            bool hasActed = PopupControl.HasActivePopup;
            if (Array.Find(callers, home.Shows) is not { } caller) continue;
            if (caller != Ring && !home.Hand.Reaches(caller)) continue;
            if (caller != Ring) home.Tap(caller, 20);
            else
            {
                RectTransform ring = home.Hand.Find(Ring).Rect;
                home.Hand.Click(ring.ToWorld(ring.LocalRect.Center));
            }
            home.Hand.Wait(40);
            if (!closesOften || !hasActed || isDone()) continue;
            home.Game.Now += 60;
            home.Game.CloseAndStart();
        }
    }
}
