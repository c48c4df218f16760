/*
 * Ties the player's systems to the rest of the game. Records lists what they save, Begin fills
 * delegates that gear, analytics and the hero page call when they need power or looks, and
 * AddTemplates puts the popups and the power notice on the shelf under their names.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Platform;

namespace HammerHatch.Player;

/// <summary>Profile, avatars, statistics and power.</summary>
public sealed class PlayerModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [StatsSystem.Saved, ProfileSystem.Saved, AvatarSystem.Saved];

    public override void Begin()
    {
        GearSystem.StrengthOf = PowerSystem.CalculateHeroPower;
        // Asked anew at each call; it gives 0 while there is no PowerSystem.
        AnalyticsControl.AskPower = static () => PowerSystem.TryGetInstance(out PowerSystem? power) ? power.totalPower : 0;
        PageHero.Drawing = static () => HeroLook.OfPlayer;
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        ToastPowerView.AddTo(shelf);
        ProfileTemplates.AddTo(shelf);
        shelf.Add(PopupStatsControl.PopupName, PopupStats.Build);
        shelf.Add(GrowPetSystem.PopupGrowPetMatingName, PopupGrowPetMating.Build);
    }
}
