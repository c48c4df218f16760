/*
 * Keeps a feature's agents by id and hands out the ids. Initialize has to come first: until then
 * lookups find nobody and RegisterAgent fails. AddAgent takes the next id, has the subclass build
 * the agent in GenerateAgent and passes it to RegisterAgent; RestoreAgent goes the same way with a
 * finished agent. An agent is put in or taken out before its hook runs, and that is undone if the
 * hook throws.
 */
namespace HammerHatch.Rivals;

/// <summary>A made-up player in one feature, with what he has there.</summary>
public abstract class Agent<TFeatureState>
{
    protected Agent(AgentRecord record, TFeatureState agentData)
    {
        ArgumentNullException.ThrowIfNull(record);
        Record = record;
        this.agentData = agentData;
    }

    protected Agent(int id, AgentProfile? profile, AgentPersona persona, TFeatureState agentData) : this(new AgentRecord(id, profile, persona, 0), agentData)
    {
    }

    protected Agent(int id, TFeatureState agentData) : this(id, null, default, agentData)
    {
    }

    /// <summary>Who he is; features that share a registry share it.</summary>
    public AgentRecord Record { get; }

    public TFeatureState agentData { get; protected set; }

    public int LocalId => Record.AgentId;

    public AgentProfile Profile => Record.Profile;

    public AgentPersona Persona => Record.Persona;

    public TFeatureState FeatureState => agentData;
}

/// <summary>The made-up players of one feature. A step that fails halfway leaves everything as it was.</summary>
public abstract class AgentHandler<TAgent, TFeatureState> where TAgent : Agent<TFeatureState>
{
    private Dictionary<int, TAgent>? controlledAgents;

    /// <summary>The id that the next one gets.</summary>
    private int idCounter;
    private int seed;

    public IReadOnlyDictionary<int, TAgent> ControlledAgents => controlledAgents ?? [];

    protected bool IsInitialized => controlledAgents != null;

    /// <summary>Begins anew, without anybody.</summary>
    public void Initialize(int seed)
    {
        this.seed = seed;
        idCounter = GetInitialLocalId();
        // Earlier agents are dropped without OnAgentRemoved, so a subclass has to clear what it
        // keeps about them in OnInit.
        controlledAgents = [];
        OnInit();
    }

    public int GetSeed() => seed;

    public int GetIDCounter() => idCounter;

    public TAgent? GetAgent(int localID) => controlledAgents?.GetValueOrDefault(localID);

    public void AddAgents(int agentCount)
    {
        for (int i = 0; i < agentCount; i++) AddAgent();
    }

    /// <exception cref="InvalidOperationException">All ids are used.</exception>
    public TAgent AddAgent()
    {
        int localID = idCounter;
        if (localID == int.MaxValue) throw new InvalidOperationException("AgentHandler local ID space is exhausted");
        // Raised before GenerateAgent, so that an agent added from within a hook gets an id of its
        // own.
        idCounter = localID + 1;
        try
        {
            TAgent agent = GenerateAgent(localID);
            RegisterAgent(agent);
            return agent;
        }
        catch
        {
            // Given back only if nobody took an id meanwhile: if 5 fails after 6 was handed out,
            // the counter stays at 7, as going back would hand out 6 twice.
            if (idCounter == localID + 1) idCounter = localID;
            throw;
        }
    }

    /// <summary>Takes somebody in again who was here before.</summary>
    public void RestoreAgent(TAgent agent)
    {
        RegisterAgent(agent);
        // Keeps the counter above a restored id: 7 with the counter at 3 makes it 8. One more than
        // int.MaxValue would overflow, so it stays there and AddAgent refuses.
        if (agent.LocalId >= idCounter) idCounter = agent.LocalId == int.MaxValue ? int.MaxValue : agent.LocalId + 1;
    }

    public void SetNextLocalId(int nextLocalId) => idCounter = Math.Max(GetInitialLocalId(), nextLocalId);

    public void RegisterAgent(TAgent? agent)
    {
        if (agent == null) throw new InvalidOperationException("AgentHandler generated a null agent");
        // A duplicate id throws here, outside the try, so that the agent who already has it is not
        // removed.
        controlledAgents!.Add(agent.LocalId, agent);
        try { OnAgentCreated(agent); }
        catch
        {
            controlledAgents.Remove(agent.LocalId);
            throw;
        }
    }

    public bool RemoveAgent(int localID)
    {
        if (controlledAgents == null || !controlledAgents.Remove(localID, out TAgent? agent)) return false;
        try { OnAgentRemoved(agent); }
        catch
        {
            controlledAgents.Add(localID, agent);
            throw;
        }
        return true;
    }

    public void ClearAgents()
    {
        // The ids are copied first, so that hooks may add or remove agents without disturbing the
        // loop.
        foreach (int localID in ControlledAgents.Keys.ToArray()) RemoveAgent(localID);
        idCounter = GetInitialLocalId();
    }

    protected virtual void OnInit() { }

    protected virtual void OnAgentCreated(TAgent agent) { }

    protected virtual void OnAgentRemoved(TAgent agent) { }

    protected virtual int GetInitialLocalId() => 0;

    protected abstract TAgent GenerateAgent(int localID);
}
