using HammerHatch.Assets;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Weapons;

/// <summary>The templates of all projectiles. They neither show nor hit anything yet.</summary>
public static class BulletTemplates
{
    public static void AddTo(GameContent content)
    {
        IEnumerable<string> addresses = content.Tables.Rows<BulletData>()
            .Select(bullet => bullet.prefab.IsValid ? bullet.prefab.Address! : bullet.RuntimeKey).Distinct();
        foreach (string address in addresses) content.Templates.Add(address, () => new SceneObject(address));
    }
}
