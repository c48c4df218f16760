namespace HammerHatch.Core;

/// <summary>The languages of the game. A member's name is the language's code in packs, preferences and fonts.</summary>
public enum LanguageType
{
    en = 0,
    fr = 1,
    de = 2,
    pt = 3,
    es = 4,
    nl = 5,
    it = 6,
    zhs = 7,
    zht = 8,
    ja = 9,
    ko = 10,
    th = 11,
    ru = 12,
    tr = 13,
    pl = 14,
    id = 15,
    uk = 16,
    vi = 17,
}
