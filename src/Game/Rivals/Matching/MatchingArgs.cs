using HammerHatch.Gear;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Rivals;

/// <summary>What the page says of an opponent.</summary>
public enum MatchingOpponentDisplayType
{
    EvenlyMatched = 0,
    Weak = 1,
    Strong = 2,
}

/// <summary>One of the two whom the page shows.</summary>
public sealed class MatchingParticipantDisplaySnapshot
{
    public string? displayName;

    /// <summary>The language whose letters the name needs.</summary>
    public string? languageCode;

    public AvatarData? avatarData;
    public AvatarFrameData? avatarFrameData;

    /// <summary>The dressed face; it shows instead of <see cref="avatarData"/>.</summary>
    public UserAvatarDynamicData? avatarDynamic;

    public UserGender gender;

    /// <summary>What the figure wears; without it only a picture shows.</summary>
    public BattleGearRuntimeSnapshot? gearSnapshot;
}

/// <summary>Who looks for whom.</summary>
public sealed class MatchingArgs : UIBaseArgs
{
    public MatchingParticipantDisplaySnapshot? self;
    public MatchingParticipantDisplaySnapshot? opponent;
    public MatchingOpponentDisplayType opponentDisplayType;

    /// <summary>Least and most seconds of a search whose length is drawn.</summary>
    public float minimumSearchSeconds = 2;

    /// <inheritdoc cref="minimumSearchSeconds"/>
    public float maximumSearchSeconds = 8;

    /// <summary>The player has thought better of it.</summary>
    public Action? onCanceled;
}
