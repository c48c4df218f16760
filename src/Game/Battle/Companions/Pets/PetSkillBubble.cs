using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>A bubble over a pet's head with the picture of the trick that it uses. It pops up, stays a moment and fades.</summary>
internal sealed class PetSkillBubble : Component, ILateUpdate
{
    /// <summary>World units: some 70 pixels on the usual screen.</summary>
    private const float Height = 0.68f;

    /// <summary>Seconds of its life, and the size with which it begins.</summary>
    private const float Pop = 0.15f, Stay = 0.7f, Fade = 0.15f, FirstScale = 0.5f;

    /// <summary>In shares of the bubble's height: how high the picture lies in it, how large it is, and the gap to the head, in which the health bar hangs.</summary>
    private const float PictureHeight = 0.58f, PictureSize = 0.56f, Gap = 0.2f;

    private float age;
    private string shownSkill = "";

    /// <summary>What it hangs over.</summary>
    public Transform? Head { get; init; }

    public required SpriteRenderer Bubble { get; init; }

    public required SpriteRenderer Picture { get; init; }

    public LateGroup LateGroup => LateGroup.Followers;

    /// <param name="root">The pet's root, which never turns round: the picture would be mirrored.</param>
    /// <param name="head">The point over its head.</param>
    public static PetSkillBubble AddTo(SceneObject root, Transform? head)
    {
        SceneObject thing = root.AddChild("skill_bubble"), picture = thing.AddChild("picture");
        thing.Add(new SortingGroup { SortingLayer = SortingLayers.IdOf("VFX"), SortingOrder = 1 });
        Sprite sprite = KitArt.Sprite("fx_skill_bubble");
        SceneObject body = thing.AddChild("bubble");
        body.Transform.LocalPosition = new Vector3((sprite.Pivot.X - 0.5f) * Height, sprite.Pivot.Y * Height, 0);
        picture.Transform.LocalPosition = new Vector3(0, PictureHeight * Height, 0);
        return thing.Add(new PetSkillBubble
        {
            Head = head,
            Bubble = body.Add(new SpriteRenderer { Sprite = sprite, Unit = Height / sprite.Height }),
            Picture = picture.Add(new SpriteRenderer { Size = new Vector2(PictureSize * Height), SortingOrder = 1 }),
        });
    }

    public void Show(string skillId)
    {
        if (shownSkill != skillId)
        {
            shownSkill = skillId;
            Picture.Sprite = KitArt.Sprite("icon_" + skillId);
        }
        age = 0;
        Object.Active = true;
        LateUpdate();
    }

    public void Hide() => Object.Active = false;

    public void LateUpdate()
    {
        age += Time.Delta;
        if (age >= Pop + Stay + Fade)
        {
            Hide();
            return;
        }
        if (Head is { } head && head.Object.Exists()) Transform.Position = head.Position + new Vector3(0, Gap * Height, 0);
        Transform.LocalScale = new Vector2(FirstScale + (1 - FirstScale) * MathF.Min(1, age / Pop));
        Bubble.Color = Picture.Color = Rgba.White.WithAlpha(MathF.Min(1, (Pop + Stay + Fade - age) / Fade));
    }
}
