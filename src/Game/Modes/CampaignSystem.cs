namespace HammerHatch.Modes;

/// <summary>How tired the player's hero is of today's campaign battles.</summary>
public sealed class CampaignFatigueSnapshot;

/// <summary>How many hammers today's campaign battles may still drop.</summary>
public sealed class CampaignHammerDropQuotaSnapshot;

/// <summary>The campaign. Without one there is neither fatigue nor a quota.</summary>
public static partial class CampaignSystem
{
    public static CampaignFatigueSnapshot? CreateNextFatigueSnapshot() => null;

    public static CampaignHammerDropQuotaSnapshot? CreateHammerDropQuotaSnapshot() => null;
}
