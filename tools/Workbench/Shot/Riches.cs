using HammerHatch.Guide;
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Workbench.Shot.Places;

namespace HammerHatch.Workbench.Shot;

/// <summary>A player who has everything: all features open, three pets, a mount, three tunes, full bags, and a mark wherever there can be one.</summary>
internal static class Riches
{
    /// <summary>Campaign levels that he has won.</summary>
    public const int Progress = 340;

    private static readonly string[] Tunes = ["battle_spell_1001", "battle_spell_0001", "battle_spell_0002"];

    public static void Give(ShotGame game)
    {
        GearStock.Fill();
        foreach (EggData egg in EggControl.GetAll()) GrowPetSystem.Instance.TryAddEgg(egg.EggId, 1);
        UserSpell tunes = Songbook.Write();
        tunes.equippedSpellNames = [.. Tunes];
        GrowSpellSystem.SetUserData(tunes);
        Friends.Join(game, "mount_001");
        // Until the end of the game, whatever their features say.
        foreach (RedDotData mark in AllRedDot.listData) RedDotControl.RegisterCondition(mark.redDotKey, static () => true);
    }
}
