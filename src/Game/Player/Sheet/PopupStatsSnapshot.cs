using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Spells;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>All that makes somebody strong, as the sheet shows it.</summary>
public sealed class PopupStatsSnapshot
{
    public string displayName = "";
    public UserAvatarDynamicData avatarDynamic = new();
    public UserGender gender;
    public float damage;
    public float health;
    public long totalPower;

    /// <summary>One for each place in battle, in their order.</summary>
    public List<PopupStatsLoadoutItem> pets = [];

    /// <inheritdoc cref="pets"/>
    public List<PopupStatsLoadoutItem> spells = [];

    /// <summary>Bonuses of gear and mount, in the order of their attributes.</summary>
    public List<PopupStatsAffixItem> affixes = [];

    /// <summary>The hero in what he wears; null where nobody knows.</summary>
    public PuppetFigure? hero;
}

/// <summary>A place in battle, and who or what takes it.</summary>
public sealed class PopupStatsLoadoutItem
{
    public bool isUnlocked = true;
    public AssetReference icon;
    public Rarity rarity;

    /// <summary>For tunes.</summary>
    public BattleSpellData? spellData;

    /// <summary>Key of its name.</summary>
    public string displayNameKey = "";

    /// <summary>Its name where there is no key.</summary>
    public string fallbackName = "";

    public int level = 1;

    /// <summary>Drawing of a pet, for the picture of all; "" for none.</summary>
    public string figure = "";
}

public readonly record struct PopupStatsAffixItem(AttributeData attributeData, float value);

/// <summary>Asks for the sheet.</summary>
public sealed class PopupStatsArgs() : PopupArgs(PopupStatsControl.PopupName)
{
    /// <summary>Whose; null for the player himself.</summary>
    public PopupStatsSnapshot? target;
}

public static class PopupStatsControl
{
    public const string PopupName = "popup_shared_stats";

    public static void OpenLocal() => Open(null);

    public static void Open(PopupStatsSnapshot? target) => PopupControl.OpenInternal(new PopupStatsArgs { target = target });
}
