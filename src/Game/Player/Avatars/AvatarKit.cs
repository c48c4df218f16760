using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>How people are shown on pages: always their dressed face in its frame. Places are pixels from the parent's upper left corner.</summary>
public static class AvatarKit
{
    /// <summary>Where the eyes are in the drawings' frame, from below: they close towards this line.</summary>
    private const float EyeHeight = 0.443f;

    public static readonly Rgba Sky = Rgba.Hex("8FD6F2");

    private static readonly Rgba[] Crowd = [Sky, Rgba.Hex("FFD98F"), Rgba.Hex("F9B3C8"), Rgba.Hex("C3E59A"), Rgba.Hex("CDB8F5"), Rgba.Hex("D9CBB8")];

    /// <summary>Somebody's own colour behind his face, so that one finds him again among many.</summary>
    public static Rgba CrowdColor(int number) => Crowd[(int)((uint)number % (uint)Crowd.Length)];

    /// <summary>A person; fill it by what it answers.</summary>
    /// <param name="back">Colour behind the face; null for the sky.</param>
    /// <param name="showsGender">Puts the sign for he or she on the frame's lower corner.</param>
    public static AvatarViewSlot Avatar(this SceneObject parent, string name, float x, float y, float size, Rgba? back = null, bool showsGender = false)
    {
        SceneObject person = parent.Box(name, x, y, size, size);
        float inset = size * 0.09f, room = size * 0.82f;
        SceneObject window = person.Box("window", inset, inset, room, room);
        window.Add(new RectMask());
        Image ground = window.Area("back", 0, 0, room, room, back ?? Sky);
        ground.CatchesTouches = false;
        AvatarDynamicSlot doll = window.Doll("doll", size * 0.02f - inset, size * 0.08f - inset, size * 0.98f);
        Image frame = person.Icon("frame", "ui_avatar_frame_01", size / 2, size / 2, size * 1.06f);
        Image? gender = showsGender ? person.Icon("gender", "doll_mark_male", size * 0.86f, size * 0.86f, size * 0.34f) : null;
        return person.Add(new AvatarViewSlot
        {
            iconFrame = frame,
            back = ground,
            dynamicAvatarSlot = doll,
            iconGender = gender,
            iconGenderFemale = showsGender ? KitArt.Sprite("doll_mark_female") : null,
            iconGenderMale = showsGender ? KitArt.Sprite("doll_mark_male") : null,
        });
    }

    /// <summary>Lets a large face look about.</summary>
    public static void Enliven(this AvatarDynamicSlot face) => face.Object.Add(new LivingEyes
    {
        Eyes = [face.displayStyle0LeftEye.Rect, face.displayStyle0RightEye.Rect],
        Reach = face.Rect.Size.X * 0.015f,
    });

    /// <summary>A face without a frame, cut off where the drawing ends.</summary>
    public static AvatarDynamicSlot Doll(this SceneObject parent, string name, float x, float y, float size)
    {
        SceneObject face = parent.Box(name, x, y, size, size);
        // From back to front; all drawings share one frame.
        Image clothes0 = Tinted("clothes_0"), clothes1 = Tinted("clothes_1"), skin = Tinted("skin");
        Layer(face, "face");
        SceneObject left = Layer(face, "eye_left").Object, right = Layer(face, "eye_right").Object;
        left.Rect.Pivot = right.Rect.Pivot = new(0.5f, EyeHeight);
        return face.Add(new AvatarDynamicSlot
        {
            imageSkin = skin,
            displayStyle0LeftEye = left,
            displayStyle0RightEye = right,
            imageStyle0Hair = Tinted("hair_0"),
            imageStyle1Hair = Tinted("hair_1"),
            imageStyle0Clothes = clothes0,
            imageStyle1Clothes = clothes1,
        });

        // What keeps its own colours lies on the tinted part and goes with it.
        Image Tinted(string part)
        {
            Image image = Layer(face, part);
            Layer(image.Object, part + "_top");
            return image;
        }

        static Image Layer(SceneObject below, string part) =>
            below.Layer(part).Add(new Image { Sprite = KitArt.Sprite("doll_" + part), CatchesTouches = false });
    }
}
