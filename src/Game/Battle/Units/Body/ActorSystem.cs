namespace HammerHatch.Battle;

/// <summary>The actors of a scene by side. It exists only where a scene carries it.</summary>
public sealed class ActorSystem : Singleton<ActorSystem>
{
    private readonly Dictionary<TeamType, List<ActorBase>> teamActors = [];

    public void Init() => RefreshAllActors();

    /// <summary>Puts an actor into the list of its side, out of any other.</summary>
    public void Register(ActorBase? actor)
    {
        if (!actor.Exists()) return;
        foreach ((TeamType team, List<ActorBase> actors) in teamActors)
            if (team != actor.team) actors.Remove(actor);
        List<ActorBase> own = GetActorsOfTeam(actor.team);
        if (!own.Contains(actor)) own.Add(actor);
    }

    public void Unregister(ActorBase? actor)
    {
        if (actor.Exists()) GetActorsOfTeam(actor.team).Remove(actor);
    }

    /// <summary>The living list of a side.</summary>
    public List<ActorBase> GetActorsOfTeam(TeamType team) =>
        teamActors.TryGetValue(team, out List<ActorBase>? actors) ? actors : teamActors[team] = [];

    /// <summary>Forgets all and registers every actor in the loaded scenes, inactive ones too.</summary>
    public void RefreshAllActors()
    {
        foreach (List<ActorBase> actors in teamActors.Values) actors.Clear();
        foreach (ActorBase actor in EngineRuntime.Current.Scenes.FindAll<ActorBase>()) Register(actor);
    }

    /// <summary>Collects the living targets of all other sides.</summary>
    public void FillActorsAgainstTeam(TeamType team, List<ActorBase>? results, ActorBase? exclude = null)
    {
        if (results == null) return;
        results.Clear();
        foreach ((TeamType other, List<ActorBase> actors) in teamActors)
            if (other != team) Fill(actors, results, exclude);
    }

    /// <summary>Collects the living targets of one side.</summary>
    public void FillActorsOfTeam(TeamType team, List<ActorBase>? results, ActorBase? exclude = null)
    {
        if (results == null) return;
        results.Clear();
        Fill(GetActorsOfTeam(team), results, exclude);
    }

    private static void Fill(List<ActorBase> actors, List<ActorBase> results, ActorBase? exclude)
    {
        foreach (ActorBase actor in actors)
            if (actor.Exists() && actor != exclude && actor is { isTargetable: true, isDead: false }) results.Add(actor);
    }
}
