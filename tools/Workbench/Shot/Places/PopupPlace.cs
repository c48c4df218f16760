using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Any popup by the address of its template, opened without anything to show in particular.</summary>
internal sealed class PopupPlace : IOpensByName
{
    public string Name => "popup";

    public IEnumerable<string> Names() =>
        Modules.CreateShelf().All.Select(template => template.Address).Where(address => address.StartsWith("popup_", StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    public void Go(ShotGame game, string[] args)
    {
        string popup = args.FirstOrDefault() ?? throw new InvalidOperationException("Name a popup.");
        PopupControl.OpenInternal(new PopupArgs(popup));
        game.Until(() => PopupControl.HasActivePopup, $"'{popup}' opens");
    }
}
