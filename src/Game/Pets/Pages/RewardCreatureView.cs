/*
 * Shows a single creature as a reward: an egg that wobbles, or a pet that is glad and makes its
 * sound. Template makes the object through Build, and Bind then fills frame, figure and name from
 * the reward data. The source id alone decides between egg and pet.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>A pet that has hatched or an egg that was found, alive and with its name, as the only present on the page.</summary>
public sealed class RewardCreatureView : RewardDisplayView
{
    private const float Size = 420;

    /// <summary>For <see cref="RewardDisplayData.customViewPrefab"/>; the source is an owned pet or a kind of egg.</summary>
    public static Template Template { get; } = new("reward_creature", Build);

    public required RarityViewNode Frame { get; init; }

    public required FigurePlace Creature { get; init; }

    public required Label Name { get; init; }

    public override void Bind(RewardDisplayData? data)
    {
        // Without data the view stays as it is.
        if (data == null) return;
        Frame.SetRarity(data.rarity);
        // Eggs are tried first, so an id known as an egg is never looked up as a pet. If it is
        // neither, only the frame changes, and figure and name keep what they had.
        if (EggControl.TryGet(data.sourceId, out EggData? egg))
        {
            Creature.Show(PetKit.ShellOf(egg), PetKit.ColorsOf(egg), "wobble");
            Name.Text = PetKit.NameOf(egg);
        }
        else if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system) && system.TryGetPet(data.sourceId, out GrowPetEntry? pet))
        {
            Creature.Show(PetKit.DrawingOf(pet.petData), state: "Happy");
            Name.Text = LocalizationResolver.GetLocalization(pet.petData.unitData!.displayKey);
            AudioManager.PlayEffect(pet.petData.sfxFeature?.Name, AudioSFXChannel.UI);
        }
    }

    private static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui("reward_creature");
        root.Rect.SizeDelta = new Vector2(Size);
        RarityViewNode frame = root.RarityFrame(Size);
        root.Rays(Size / 2, Size / 2, 190, 0.35f, 12);
        FigurePlace creature = root.FigurePlace("creature", Size / 2, Size - 62, 330, 320, 1.7f);
        // Stands at 420 + 54 = 474, below the lower edge of the square root, so whatever holds
        // this view needs room beneath it.
        Label name = root.Title("name", Words.Plain(), Size / 2, Size + 54, 900, 52, line: KitColors.Deep, align: TextAlign.Center);
        return root.Add(new RewardCreatureView { Frame = frame, Creature = creature, Name = name }).Object;
    }
}
