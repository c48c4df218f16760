namespace HammerHatch.Gear;

/// <summary>
/// The living world behind the pages, as far as what the hero owns plays with it: he comes to the anvil, tries things on, strikes, and
/// puts them away. The room of battles owns that world and fills this.
/// </summary>
public interface IHeroStage
{
    /// <summary>Loads what the anvil will need: what stands around it, and what he strikes with there unless he wears a hammer of his own.</summary>
    void Prepare(BattleGearData? tool);

    /// <summary>Hero and companions gather at the anvil, and the camera comes close.</summary>
    void GatherAtAnvil();

    /// <summary>The world goes on as before.</summary>
    void LeaveAnvil();

    /// <summary>Gives the hero what he wears now.</summary>
    void Dress();

    void Strike();

    /// <param name="speed">1 for the usual tempo.</param>
    void SetTempo(float speed);

    /// <summary>Dresses a figure that a page shows; false where a part of it is missing.</summary>
    /// <param name="isFemale">Whose body it is; null for the player's own.</param>
    /// <param name="colors">The colour set in which others than the player are drawn.</param>
    Task<bool> DressAsync(SceneObject figure, BattleGearRuntimeSnapshot worn, bool? isFemale = null, string colors = "");

    /// <summary>Lets that figure stand and breathe, or be glad first.</summary>
    void Pose(SceneObject figure, bool isHappy);

    /// <summary>Lets that figure's mount trot on the spot.</summary>
    /// <param name="speed">World units a second.</param>
    void Trot(SceneObject figure, float speed);
}

public static class HeroStage
{
    /// <summary>Null where nobody shows a world.</summary>
    public static IHeroStage? Current { get; set; }
}
