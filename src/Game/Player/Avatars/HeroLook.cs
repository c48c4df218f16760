namespace HammerHatch.Player;

/// <summary>The hero is drawn twice, in the same poses; whoever has not said who he is gets the first.</summary>
public static class HeroLook
{
    public const string Drawing = "hero", FemaleDrawing = "hero_female";

    public static string DrawingOf(UserGender gender) => gender == UserGender.Female ? FemaleDrawing : Drawing;

    /// <summary>The drawing of the player's own hero.</summary>
    public static string OfPlayer => DrawingOf(ProfileSystem.userdata.userGender);
}
