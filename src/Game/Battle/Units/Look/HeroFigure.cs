using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.World;
using HammerHatch.Player;

namespace HammerHatch.Battle;

/// <summary>
/// Shows on the hero's body what he wears and holds: the pieces become parts of his figure, so that they bend and swing with him.
/// What he wears is read from his gear nodes, whose own renderers stay dark.
/// </summary>
public sealed class HeroFigure : Component
{
    /// <summary>Template of the hero as he is dressed and looked at, without anything that lets him fight.</summary>
    public const string Address = "player_figure";

    private readonly List<string> worn = [];

    /// <summary>Of an opposing hero: who he is. Null for the player's own, who looks as the profile says.</summary>
    public UserGender? gender;

    /// <summary>The colour set of an opposing hero and of what he wears; "" for the player's own.</summary>
    public string colors = "";

    public PuppetRenderer? puppet;

    /// <summary>The nodes whose sprites he wears.</summary>
    public SpriteRenderer[] slots = [];

    private string? weapon;

    /// <summary>Takes a weapon into his hand, by its drawing; null for none.</summary>
    public void Hold(string? weaponDrawing)
    {
        weapon = weaponDrawing;
        Refresh();
    }

    /// <summary>Looks again at what he wears.</summary>
    public void Refresh()
    {
        if (puppet == null) return;
        worn.Clear();
        foreach (SpriteRenderer slot in slots)
            if (slot.Sprite is { } sprite) worn.Add(sprite.Name);
        puppet.Figure = GamePuppets.Library.Find(gender is { } known ? HeroLook.DrawingOf(known) : HeroLook.OfPlayer, worn, weapon, colors);
    }

    protected override void OnEnable() => EventManager.StartListening<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, OnProfile);

    protected override void OnDisable() => EventManager.StopListening<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, OnProfile);

    private void OnProfile(UIProfileArgs? args) => Refresh();
}
