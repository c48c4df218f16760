namespace HammerHatch.Player;

/// <summary>How a face is dressed. Saved under these names, in this order; a new one is the first of everything.</summary>
public sealed class UserAvatarDynamicData
{
    /// <summary>0 in looks from before hair had its own number.</summary>
    public int styleDataVersion { get; set; }

    public int skinColorIndex { get; set; }

    /// <summary>The hair style of the oldest looks; 0 in all others.</summary>
    public int genderStyleIndex { get; set; }

    public int clothesStyleIndex { get; set; }

    public int clothesColorIndex { get; set; }

    public int hairStyleIndex { get; set; }

    public int hairColorIndex { get; set; }

    /// <summary>Looks are handed on as copies.</summary>
    public UserAvatarDynamicData Clone() => (UserAvatarDynamicData)MemberwiseClone();
}
