using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Rivals;

/// <summary>Invented players and the search for them.</summary>
public sealed class RivalsModule : GameModule
{
    public override void Begin() => PlunderConfig.ResetRuntime();

    public override void AddTemplates(TemplateShelf shelf) => shelf.Add(UIMatching.Address, UIMatching.Build);
}
