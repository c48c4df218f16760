/*
 * Listens to the units of a fight and to the damage event bus, and reduces what it hears to totals
 * for each kind and a running hash. Watch has to see both sides of a blow before it falls, because
 * the handlers look attacker and victim up in numbers and a missing unit throws. Events go through
 * Add, which updates the Entry and folds in time, pair and amount, while AddPlaces folds positions
 * in directly.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>Counts what happens in a fight, and folds all of it into one number that tells two fights apart.</summary>
internal sealed class BattleLog : IDisposable
{
    private readonly SortedDictionary<string, Entry> kinds = new(StringComparer.Ordinal);
    private readonly Dictionary<UnitBase, int> numbers = [];

    private sealed class Entry
    {
        public int Count;
        public double Sum, First, Last;
    }

    public BattleLog() => HUDDamageEventBus.DamageApplied += Show;

    /// <summary>The same for two fights in which the same things happened at the same times.</summary>
    public ulong Fingerprint { get; private set; } = 14695981039346656037;

    /// <summary>One line for each kind of event.</summary>
    public IEnumerable<string> Lines => kinds.Select(kind => FormattableString.Invariant(
        $"{kind.Key,-18} {kind.Value.Count,5}   sum {kind.Value.Sum,9:0}   {kind.Value.First,6:0.00} to {kind.Value.Last,6:0.00} s"));

    public void Watch(UnitBase unit)
    {
        // The count is read before the unit is added, so numbers start at 0 and follow the order
        // of the calls. A repeated fight thus gives a unit the same number.
        numbers[unit] = numbers.Count;
        unit.OnBattleNormalAttack += (attacker, target) => Add($"{SideOf(attacker)} attack", numbers[attacker], numbers[target], 0);
        unit.OnBattleDamageReceived += (victim, damage, source) => Add(SideOf(victim) + (source is { AttackType: UnitAttackType.Ranged } ? " shot" : " hurt"), numbers[victim], source == null ? -1 : numbers[source], damage);
        unit.OnBattleUnitDied += (victim, killer) => Add($"{SideOf(victim)} death", numbers[victim], killer == null ? -1 : numbers[killer], 0);
    }

    /// <summary>Folds in where everybody stands.</summary>
    public void AddPlaces()
    {
        foreach (UnitBase unit in numbers.Keys)
        {
            Fold(BitConverter.SingleToUInt32Bits(unit.GroundPosition.X));
            Fold(BitConverter.SingleToUInt32Bits(unit.GroundPosition.Y));
        }
    }

    /// <summary>
    /// The event is static: without this the log would go on counting the next fight.
    /// </summary>
    public void Dispose() => HUDDamageEventBus.DamageApplied -= Show;

    private void Show(DamageAppliedEvent text)
    {
        if (text.kind is HUDDamageNumberKind.Miss or HUDDamageNumberKind.Heal or HUDDamageNumberKind.CriticalDamage) Add("shown " + text.kind, 0, 0, text.amount);
    }

    private void Add(string kind, int who, int whom, float amount)
    {
        if (!kinds.TryGetValue(kind, out Entry? entry)) kinds[kind] = entry = new Entry { First = Time.Now };
        entry.Count++;
        entry.Sum += amount;
        entry.Last = Time.Now;
        Fold((uint)(Time.Now * 10000));
        // The mask keeps a missing source, -1, to the lower half: who 2 and whom -1 give
        // 0x0002FFFF. Without it, -1 would set the upper bits too and hide who.
        Fold((uint)(who << 16 | whom & 0xFFFF));
        Fold(BitConverter.SingleToUInt32Bits(amount));
    }

    private void Fold(uint value) => Fingerprint = (Fingerprint ^ value) * 1099511628211;

    private static string SideOf(UnitBase unit) => unit.Camp == UnitCamp.Ally ? "ally" : "enemy";
}
