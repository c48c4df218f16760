using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Mounts;

namespace HammerHatch.Workbench.Check;

/// <summary>Every mount has a seat and can stand, walk and strike. At the start of the game only its address is looked at.</summary>
public sealed class MountsCarryRiders : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        GamePuppets.Library = new PuppetLibrary(new ArtLibrary(content.PathOf("art")), new ClipLibrary(content.PathOf("anim")));
        var templates = new UnitTemplates();
        foreach (BattleMountData mount in CheckedGame.Of(content).Tables.Rows<BattleMountData>())
        {
            if (templates.Find(mount.battlePrefab.Address ?? "")?.Build().Get<BattleMount>() is not { } carrier) yield return mount.Problem($"names the mount '{mount.battlePrefab}', of which there is no drawing");
            else if (!carrier.TryValidate(out string? error)) yield return mount.Problem("坐骑 Prefab 无效：" + error);
        }
    }
}
