namespace HammerHatch.Engine.World;

/// <summary>Named layers of the world. All of one layer lies behind all of the next, whatever the orders within.</summary>
public static class SortingLayers
{
    /// <summary>Id of the layer on which things are unless told otherwise, and the answer for names that do not exist.</summary>
    public const int Default = 0;

    private static readonly string[] BackToFront = ["Background", "Default", "BattleUnit", "VFX"];
    private static readonly int DefaultPlace = Array.IndexOf(BackToFront, "Default");

    /// <summary>The layer's id, or 0.</summary>
    public static int IdOf(string name)
    {
        int place = Array.IndexOf(BackToFront, name);
        return place < 0 || place == DefaultPlace ? Default : place + 1;
    }

    /// <summary>How far in front a layer lies.</summary>
    internal static int PlaceOf(int id) => id <= 0 || id > BackToFront.Length ? DefaultPlace : id - 1;
}
