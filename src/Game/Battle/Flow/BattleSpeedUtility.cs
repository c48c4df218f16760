namespace HammerHatch.Battle;

public enum BattleSpeedType
{
    x1 = 0,

    /// <summary>What the button calls "x2" is half as fast again.</summary>
    x2 = 1,
}

/// <summary>The speed that the player has chosen for battles.</summary>
public static class BattleSpeedSetting
{
    private const string Key = "setting.battle_speed";

    public static BattleSpeedType SpeedType => Normalize((BattleSpeedType)Preferences.GetInt(Key, 0));

    public static BattleSpeedType Normalize(BattleSpeedType type) => type == BattleSpeedType.x2 ? type : BattleSpeedType.x1;

    /// <summary>Keeps a choice; false where it is the one that holds already.</summary>
    public static bool Set(BattleSpeedType type)
    {
        type = Normalize(type);
        if (type == SpeedType) return false;
        Preferences.SetInt(Key, (int)type);
        Preferences.Save();
        return true;
    }
}

/// <summary>How fast time passes: as chosen while a battle runs, not at all while it is paused, and as usual everywhere else.</summary>
public static class BattleSpeedUtility
{
    private const float NormalSpeed = 1, FastSpeed = 1.5f;

    private static bool isBattleActive, isPaused;

    public static float CurrentBattleSpeed { get; set; } = NormalSpeed;

    public static BattleSpeedType PreferredSpeedType => BattleSpeedSetting.SpeedType;

    public static float ResolveSpeed(BattleSpeedType type) => type == BattleSpeedType.x2 ? FastSpeed : NormalSpeed;

    /// <summary>Keeps the player's choice. A paused battle takes it up when it goes on.</summary>
    public static void SetPreferredSpeed(BattleSpeedType type)
    {
        BattleSpeedSetting.Set(type);
        if (isBattleActive && !isPaused) ApplyPreferredSpeed();
    }

    public static void ApplyPreferredSpeed() => Time.Scale = CurrentBattleSpeed = ResolveSpeed(PreferredSpeedType);

    public static void EnterBattle()
    {
        isBattleActive = true;
        isPaused = false;
        ApplyPreferredSpeed();
    }

    public static void Pause()
    {
        if (!isBattleActive) return;
        isPaused = true;
        Time.Scale = 0;
    }

    public static void Resume()
    {
        if (isBattleActive) EnterBattle();
        else Reset();
    }

    /// <summary>Time as it is outside battles.</summary>
    public static void Reset()
    {
        isBattleActive = isPaused = false;
        Time.Scale = CurrentBattleSpeed = NormalSpeed;
    }
}
