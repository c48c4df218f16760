/*
 * Hands the shelf it is given on to HomeTemplates, which fills it.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Home;

/// <summary>The lobby and the settings.</summary>
public sealed class HomeModule : GameModule
{
    public override void AddTemplates(TemplateShelf shelf)
    {
        HomeTemplates.AddTo(shelf);
    }
}
