using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>What the game ships with, for those who build templates from it. All of it is in the catalogue too.</summary>
/// <param name="Art">The drawings.</param>
/// <param name="Effects">Those among them that fly, burst and glow.</param>
/// <param name="Puppets">Figures that play clips.</param>
/// <param name="Tables">Every row of every table.</param>
/// <param name="Templates">Where each subject registers its templates.</param>
/// <param name="Catalog">Where a subject adds a source of its own.</param>
public sealed record GameContent(ArtLibrary Art, EffectDrawings Effects, PuppetLibrary Puppets, DataSet Tables, TemplateShelf Templates, AssetCatalog Catalog);
