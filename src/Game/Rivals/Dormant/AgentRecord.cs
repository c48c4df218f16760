using HammerHatch.Player;

namespace HammerHatch.Rivals;

/// <summary>How a made-up player behaves. All rates are shares.</summary>
public readonly record struct AgentPersona
{
    public AgentPersona(string? archetypeId, float activeRate, float shoppingRate, float skillRate, float socialRate)
    {
        this.archetypeId = archetypeId;
        this.activeRate = Clamp01(activeRate);
        this.shoppingRate = Clamp01(shoppingRate);
        this.skillRate = Clamp01(skillRate);
        this.socialRate = Clamp01(socialRate);
    }

    /// <summary>The kind of player that he is.</summary>
    public string? archetypeId { get; init; }

    /// <summary>How often he plays.</summary>
    public float activeRate { get; init; }

    /// <summary>How much he spends.</summary>
    public float shoppingRate { get; init; }

    /// <summary>How well he plays.</summary>
    public float skillRate { get; init; }

    public float socialRate { get; init; }

    /// <summary>The same with all rates in their limits: what was read from a save may have others.</summary>
    public AgentPersona Normalized() => new(archetypeId, activeRate, shoppingRate, skillRate, socialRate);

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);
}

/// <summary>Who a made-up player is to others.</summary>
public sealed class AgentProfile
{
    public string? userName { get; set; }

    public UserGender userGender { get; set; }

    public UserAvatarDynamicData? avatarDynamic { get; set; }

    /// <summary>Language of the name.</summary>
    public string? languageCode { get; set; }

    /// <summary>Group of fonts that have the letters of the name.</summary>
    public string? fontGroup { get; set; }

    public AgentProfile Clone()
    {
        var copy = new AgentProfile();
        copy.CopyFrom(this);
        return copy;
    }

    public void CopyFrom(AgentProfile? source)
    {
        if (source == null) return;
        (userName, userGender, languageCode, fontGroup) = (source.userName, source.userGender, source.languageCode, source.fontGroup);
        avatarDynamic = source.avatarDynamic?.Clone();
    }
}

/// <summary>A made-up player. His profile is his own: what others hand in is copied.</summary>
public sealed class AgentRecord
{
    public AgentRecord(int agentId, AgentProfile? profile, AgentPersona persona, long revision)
    {
        AgentId = agentId;
        Restore(profile, persona, revision);
    }

    public int AgentId { get; }

    public AgentProfile Profile { get; } = new();

    public AgentPersona Persona { get; private set; }

    /// <summary>Raised by each change.</summary>
    public long Revision { get; private set; }

    public void UpdateProfile(AgentProfile? profile)
    {
        if (profile == null) return;
        Profile.CopyFrom(profile);
        NormalizeAvatar(Profile, AgentId);
        Revision++;
    }

    public void UpdatePersona(AgentPersona persona)
    {
        Persona = persona.Normalized();
        Revision++;
    }

    public void Restore(AgentProfile? profile, AgentPersona persona, long revision)
    {
        Profile.CopyFrom(profile ?? new AgentProfile());
        NormalizeAvatar(Profile, AgentId);
        Persona = persona.Normalized();
        Revision = Math.Max(0, revision);
    }

    public AgentRecordSnapshot ExportSnapshot() => new() { agentId = AgentId, profile = Profile.Clone(), persona = Persona, revision = Revision };

    /// <summary>Who has not said who he is, and has no face, gets both from his id.</summary>
    public static void NormalizeAvatar(AgentProfile profile, int agentId)
    {
        if (profile.userGender is not (UserGender.Female or UserGender.Male or UserGender.Hidden)) profile.userGender = AvatarDynamicDataUtility.ResolveGender(agentId);
        profile.avatarDynamic = AvatarDynamicDataUtility.Normalize(profile.avatarDynamic, agentId);
    }
}

/// <summary>A record as a host stores it.</summary>
public sealed class AgentRecordSnapshot
{
    public int agentId { get; set; }

    public AgentProfile? profile { get; set; }

    public AgentPersona persona { get; set; }

    public long revision { get; set; }
}
