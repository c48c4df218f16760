using HammerHatch.Pets;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Any popup by the address of its template, opened without anything to show in particular.</summary>
internal sealed class PopupPlace : IOpensByName
{
    public string Name => "popup";

    /// <summary>All but the meeting of pets, which closes at once as long as nobody comes.</summary>
    public IEnumerable<string> Names() => Modules.CreateShelf().All.Select(template => template.Address)
        .Where(address => address.StartsWith("popup_", StringComparison.Ordinal) && address != GrowPetSystem.PopupGrowPetMatingName).Order(StringComparer.Ordinal);

    public void Go(ShotGame game, string[] args)
    {
        string popup = args.FirstOrDefault() ?? throw new InvalidOperationException("Name a popup.");
        PopupControl.OpenInternal(new PopupArgs(popup));
        game.Until(() => PopupControl.HasActivePopup, $"'{popup}' opens");
    }
}
