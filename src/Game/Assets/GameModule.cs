using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>What the start has to know of a subject. Everything is optional.</summary>
public abstract class GameModule
{
    /// <summary>What the subject saves.</summary>
    public virtual IEnumerable<GameRecord> Records => [];

    /// <summary>When the program starts and at each restart: forgets what the player did, so that static state is as for one who has just come.</summary>
    public virtual void Reset() { }

    /// <summary>
    /// Once in the life of the program, before the first scene: what a restart leaves standing. That is what was read from tables, which
    /// the scenes of tools use too, and answers for those below.
    /// </summary>
    public virtual void Begin() { }

    /// <summary>Templates of pages and popups.</summary>
    public virtual void AddTemplates(TemplateShelf shelf) { }

    /// <summary>Templates that are made from drawings and tables: figures, bullets, effects.</summary>
    public virtual void AddContent(GameContent content) { }

    /// <summary>Brings up the subject's systems, before the lobby shows. Those that others wait for stand by then.</summary>
    public virtual void Start(SceneObject systems) { }
}
