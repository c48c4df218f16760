using System.Text.Json.Serialization;
using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>A piece of gear, as a reward.</summary>
public sealed class GearRewardArgs
{
    public GearRewardArgs()
    {
    }

    /// <param name="configuredAttributes">Copied, so that a later change of the configuration does not reach the reward.</param>
    public GearRewardArgs(string gearName, Rarity rarity, IReadOnlyList<UserAttributeValue?>? configuredAttributes = null)
    {
        this.gearName = gearName;
        this.rarity = rarity;
        foreach (UserAttributeValue? entry in configuredAttributes ?? [])
            if (entry != null) attributes.Add(new UserAttributeValue { attributeName = entry.attributeName, value = entry.value });
    }

    public string gearName { get; set; } = "";

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Its affixes; none for those of chance.</summary>
    public List<UserAttributeValue> attributes { get; set; } = [];

    /// <summary>Its quality; 0 for that of chance.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int qualityPercent { get; set; }
}
