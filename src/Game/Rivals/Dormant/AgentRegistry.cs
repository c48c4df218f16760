/*
 * Keeps the shared made-up players by id, gives out new ids and tells listeners who came, went or
 * changed. Create and GetOrCreate both go through Register, which adds a record, raises AgentAdded
 * and then moves NextAgentId past it. Restore brings the whole registry in line with a snapshot
 * and sets the counter last. Records keep their identity when values are replaced, so features may
 * hold on to the objects.
 */
namespace HammerHatch.Rivals;

/// <summary>All records as a host stores them.</summary>
public sealed class AgentRegistrySnapshot
{
    public const int CurrentSchemaVersion = 1;

    public int schemaVersion { get; set; } = CurrentSchemaVersion;

    /// <summary>
    /// Stored beside the agents because it can be further on than they show: if 1004 was the last
    /// id given out and is removed, this stays 1005.
    /// </summary>
    public int nextAgentId { get; set; }

    /// <summary>
    /// Null counts as empty, and restoring an empty list removes everybody.
    /// </summary>
    public List<AgentRecordSnapshot?>? agents { get; set; } = [];
}

/// <summary>Made-up players whom several features share, by id.</summary>
public sealed class AgentRegistry
{
    private readonly Dictionary<int, AgentRecord> records = [];
    /// <summary>
    /// Where Clear puts the counter back to, and the lowest value that Restore lets it have.
    /// </summary>
    private readonly int initialAgentId;

    /// <param name="initialAgentId">The first id that is given out.</param>
    public AgentRegistry(int initialAgentId) => this.initialAgentId = NextAgentId = initialAgentId;

    public event Action<AgentRecord>? AgentAdded;

    /// <summary>
    /// Raised when the record is already out of Records, so a lookup by its id no longer finds it.
    /// </summary>
    public event Action<AgentRecord>? AgentRemoved;

    public event Action<AgentRecord>? AgentChanged;

    /// <summary>
    /// A live view of the dictionary, not a copy.
    /// </summary>
    public IReadOnlyDictionary<int, AgentRecord> Records => records;

    public int Count => records.Count;

    /// <summary>
    /// Removing somebody does not lower it, so his id is not given out again before a Clear or
    /// Restore.
    /// </summary>
    public int NextAgentId { get; private set; }

    public bool TryGet(int agentId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out AgentRecord? record) => records.TryGetValue(agentId, out record);

    public AgentRecord? Get(int agentId) => records.GetValueOrDefault(agentId);

    /// <summary>Somebody who is there already stays as he is.</summary>
    public AgentRecord GetOrCreate(int agentId, Func<int, AgentProfile?>? profileFactory, Func<int, AgentPersona>? personaFactory) =>
        Get(agentId) ?? Register(new AgentRecord(agentId, profileFactory?.Invoke(agentId), personaFactory?.Invoke(agentId) ?? default, 0), false);

    /// <summary>Takes somebody in and answers who has his id now.</summary>
    /// <param name="replaceExisting">Lets a record that is there take over the new values; it stays the same object.</param>
    public AgentRecord Register(AgentRecord record, bool replaceExisting)
    {
        ArgumentNullException.ThrowIfNull(record);
        if (TryGet(record.AgentId, out AgentRecord? known))
        {
            // The caller has to go on with the returned record, which may be another object than
            // the one handed in.
            if (!replaceExisting) return known;
            known.Restore(record.Profile, record.Persona, record.Revision);
            AgentChanged?.Invoke(known);
            return known;
        }
        records.Add(record.AgentId, record);
        try { AgentAdded?.Invoke(record); }
        catch
        {
            // A listener that throws undoes the entry, and as the counter moves only after this,
            // the id is not used up.
            records.Remove(record.AgentId);
            throw;
        }
        MovePast(record.AgentId);
        return record;
    }

    /// <exception cref="InvalidOperationException">All ids are used.</exception>
    public AgentRecord Create(AgentProfile? profile, AgentPersona persona) => NextAgentId == int.MaxValue
        ? throw new InvalidOperationException("AgentRegistry ID space is exhausted")
        : Register(new AgentRecord(NextAgentId, profile, persona, 0), false);

    /// <summary>
    /// A null profile leaves the record and its revision alone, yet a known id still raises
    /// AgentChanged and answers true.
    /// </summary>
    public bool UpdateProfile(int agentId, AgentProfile? profile) => Update(agentId, record => record.UpdateProfile(profile));

    public bool UpdatePersona(int agentId, AgentPersona persona) => Update(agentId, record => record.UpdatePersona(persona));

    public bool Remove(int agentId)
    {
        if (!records.Remove(agentId, out AgentRecord? record)) return false;
        AgentRemoved?.Invoke(record);
        return true;
    }

    public void Clear()
    {
        // The ids are copied first because Remove changes the dictionary; sorting them has
        // AgentRemoved come in order of id.
        foreach (int agentId in records.Keys.Order().ToArray()) Remove(agentId);
        NextAgentId = initialAgentId;
    }

    public AgentRegistrySnapshot ExportSnapshot() =>
        new() { nextAgentId = NextAgentId, agents = [.. records.Values.OrderBy(static record => record.AgentId).Select(static record => record.ExportSnapshot())] };

    /// <summary>Takes over what was stored. Records that are there already stay the same objects.</summary>
    /// <exception cref="NotSupportedException">A newer version of the game has stored it.</exception>
    public void Restore(AgentRegistrySnapshot snapshot)
    {
        ArgumentNullException.ThrowIfNull(snapshot);
        // Checked before anything is touched, so a refused snapshot leaves the registry as it was.
        if (snapshot.schemaVersion > AgentRegistrySnapshot.CurrentSchemaVersion)
            throw new NotSupportedException($"Unsupported AgentRegistry schemaVersion: {snapshot.schemaVersion}");
        // Null entries are dropped, and of several with the same id the first one counts.
        AgentRecordSnapshot[] stored = [.. (snapshot.agents ?? []).OfType<AgentRecordSnapshot>().DistinctBy(static agent => agent.agentId)];
        // Whoever is not in the snapshot goes first, so these removals are announced before any
        // addition or change.
        foreach (int agentId in records.Keys.Except(stored.Select(static agent => agent.agentId)).ToArray()) Remove(agentId);
        foreach (AgentRecordSnapshot agent in stored)
        {
            if (TryGet(agent.agentId, out AgentRecord? known))
            {
                known.Restore(agent.profile, agent.persona, agent.revision);
                AgentChanged?.Invoke(known);
                continue;
            }
            var record = new AgentRecord(agent.agentId, agent.profile, agent.persona, agent.revision);
            // Added directly instead of through Register, since the counter is set for all of them
            // together below.
            records.Add(agent.agentId, record);
            AgentAdded?.Invoke(record);
        }
        // With a first id of 1000, a stored 1005 and a record 1010, this gives 1005 and the loop
        // below raises it to 1011.
        NextAgentId = Math.Max(initialAgentId, snapshot.nextAgentId);
        foreach (int agentId in records.Keys) MovePast(agentId);
    }

    private bool Update(int agentId, Action<AgentRecord> change)
    {
        if (!TryGet(agentId, out AgentRecord? record)) return false;
        change(record);
        AgentChanged?.Invoke(record);
        return true;
    }

    private void MovePast(int agentId)
    {
        // An id below the counter changes nothing. int.MaxValue is left out because adding 1 to it
        // would overflow.
        if (agentId != int.MaxValue && agentId >= NextAgentId) NextAgentId = agentId + 1;
    }
}
