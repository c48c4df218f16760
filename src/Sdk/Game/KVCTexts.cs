namespace HammerHatch.Sdk.Game;

/// <summary>Fixed texts of the game's own reports, used by their names.</summary>
public enum KVCString { main = 0, lvRevive_coin, lvRevive_free, lvRevive_video, storeNode_store, storeNode_other }

/// <summary>Resources whose stock is reported now and then.</summary>
public enum KVCResType { none = 0, video, removeAdsStatus, multiple, life, coin }

/// <summary>Where resources come from.</summary>
public enum KVCResGetFrom { none = 0, level, shop, video }

/// <summary>What they are used for.</summary>
public enum KVCResUseTo { none = 0, forge, summon, skip }
