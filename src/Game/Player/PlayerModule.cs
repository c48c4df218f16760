using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;

namespace HammerHatch.Player;

/// <summary>Profile, avatars, statistics and power.</summary>
public sealed class PlayerModule : GameModule
{
    public override void Begin()
    {
        StatsSystem.RegisterModuleData();
        ProfileSystem.RegisterModuleData();
        AvatarSystem.RegisterModuleData();
        GearSystem.StrengthOf = PowerSystem.CalculateHeroPower;
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        ToastPowerView.AddTo(shelf);
        ProfileTemplates.AddTo(shelf);
    }
}
