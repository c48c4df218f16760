/*
 * Gives developers shortcuts for eggs: a random one for the stock, and an end to all waiting in
 * the nests. Both go through the ordinary egg methods and events, so listeners react as they do in
 * play.
 */
namespace HammerHatch.Pets;

// For the developer's tools.
public sealed partial class GrowPetSystem
{
    /// <summary>Gives an egg of chance; each rarity is as likely as the others.</summary>
    public bool DebugAddRandomEgg()
    {
        IReadOnlyList<EggData> eggs = EggControl.GetAll();
        if (eggs.Count == 0)
        {
            PetWarnings.Say("没有可用于 Debug 的宠物蛋配置");
            return false;
        }
        // Grouping comes first so that the size of a rarity does not matter: with pools of 1 and 4
        // eggs, the single egg comes up half the time and each of the four one time in eight.
        EggData[][] pools = [.. eggs.Where(egg => egg.CanHatch).GroupBy(egg => egg.rarity, (_, pool) => pool.ToArray())];
        if (pools.Length == 0)
        {
            PetWarnings.Say("宠物蛋配置中没有有效品阶");
            return false;
        }
        EggData[] drawn = pools[GameRandom.Source.Next(pools.Length)];
        return TryAddEgg(drawn[GameRandom.Source.Next(drawn.Length)].EggId, 1);
    }

    /// <summary>Lets all eggs be ready now; answers how many were not.</summary>
    public int DebugCompleteEggHatches()
    {
        UserPet record = Record;
        if (!TryGetCurrentTimestamp(out long now)) return 0;
        UserPetEggHatchTask[] waiting = [.. record.eggHatchTasks.Where(task => task.awaitsComplimentaryCompletion || now < task.finishTimestamp)];
        if (waiting.Length == 0) return 0;
        // All are finished before the first event, so no listener meets a half-done set.
        foreach (UserPetEggHatchTask task in waiting) EggRules.Finish(task, now);
        foreach (UserPetEggHatchTask task in waiting) RaiseHatchChanged(task.slotIndex);
        ActionControl.OnTriggerAction(ActionPetEggSlotUpdate, Target("debug_complete_hatch", waiting.Length, now));
        return waiting.Length;
    }
}
