/*
 * Shows one trick on a card with an icon, a name and a description. Build lays out the card and
 * hands its parts to the component; Show then fills them for each pet, or hides the whole card.
 */
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>One trick of a pet, with what it does.</summary>
public sealed class PetTrickCard : Component
{
    public const float Height = 172;

    public required Image Icon { get; init; }

    public required Label textName { get; init; }

    public required Label textDescription { get; init; }

    /// <param name="trick">Null for a pet that knows no more.</param>
    public void Show(GrowPetSkillSnapshot? trick)
    {
        // Set both ways, so a card hidden for one pet comes back for the next.
        Object.Active = trick != null;
        if (trick == null) return;
        Icon.ShowIcon(trick.Icon);
        textName.Text = LocalizationResolver.GetLocalization(trick.DisplayNameKey);
        // Values keep one decimal at most, with a point in every language: 12.5 stays "12.5" and
        // 20 becomes "20".
        textDescription.Text = LocalizationResolver.GetLocalization(trick.DescriptionKey, [.. trick.DescriptionValues.Select(static value => value.ToString("0.#", CultureInfo.InvariantCulture))]);
    }

    public static PetTrickCard Build(SceneObject parent, string name, float x, float y, float width, bool isActive)
    {
        SceneObject card = parent.Card(name, x, y, width, Height).Object;
        card.Plate("round", "round_button", 32, 24, 118, 118);
        Image icon = card.Icon("icon", "", 91, 80, 74);
        // The active trick's name gives up 170 more for the pill at the right: on a card 936 wide
        // it gets 566 instead of 736.
        float nameWidth = isActive ? width - 370 : width - 200;
        if (isActive) card.Pill("active", "pet:skill_active", width - 101, 47, 150, 50).Color = KitColors.Gold;
        return card.Add(new PetTrickCard
        {
            Icon = icon,
            textName = card.Note("name", Words.Plain(), 172, 58, nameWidth, 36),
            textDescription = card.Paragraph("description", Words.Plain(), 172, 84, width - 200, 74, 28, KitColors.Quiet, TextAlign.Left),
        });
    }
}
