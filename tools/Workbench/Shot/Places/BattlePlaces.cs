using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>The campaign's next battle, from its first blow on. What a newcomer can win he fights as he is; "shot battle dressed": in gear.</summary>
internal sealed class BattlePlace : IShotPlace
{
    private const int LevelsWonWithoutGear = 3;

    public string Name => "battle";

    public string[] Moments => ["2-10"];

    /// <summary>When blows fall, or when the boss has come.</summary>
    public float BestMoment(string[] args) => args.Any(static word => word.EndsWith("-10", StringComparison.Ordinal)) ? 18 : 4;

    public void Go(ShotGame game, string[] args)
    {
        if (args.Contains("dressed")) GearStock.Fill();
        if (CampaignSystem.GetCompletedLevelCount() < LevelsWonWithoutGear) Crowd.Fight(game, health: 1, damage: 1);
        else Crowd.Fight(game);
    }
}

/// <summary>The same with three pets and twenty wakelings, who hold out for a while.</summary>
internal sealed class BrawlPlace : IShotPlace
{
    public string Name => "brawl";

    public float BestMoment(string[] args) => 2;

    public void Go(ShotGame game, string[] args)
    {
        Crowd.Fight(game);
        Vector3 middle = BattleUnitControl.PlayerUnit!.RootTransform!.Position with { Y = 0 };
        Crowd.Add(game, Crowd.Pets, UnitCamp.Ally, i => middle + new Vector3(-1.6f + 0.3f * i, 1.1f - 1.1f * i, 0));
        Crowd.Besiege(game);
    }
}

/// <summary>Hero, pets and wakelings on their way through the land, without a word or number. They meet after a second.</summary>
internal sealed class ParadePlace : IShotPlace
{
    private const float Lead = 2, MeetingTime = 1;

    public string Name => "parade";

    public void Go(ShotGame game, string[] args)
    {
        game.Until(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview, "the land lies behind the lobby");
        UIMain.Instance.canvas!.Enabled = false;
        HeaderControl.OnHide();
        BattlePresentationControl.ForceReset(0);
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        CameraControl.Instance.Follow(hero.RootTransform, new Vector3(Lead, 0, 0), snap: true);
        // Nobody walks while the others are made.
        Time.Scale = 0;
        Vector3 middle = hero.RootTransform!.Position with { Y = 0 };
        Vector2[] pets = [new(-1.7f, 1), new(-1.9f, -0.8f), new(-0.2f, -1.3f)], foes = [new(2.2f, -1.1f), new(4, -1.2f), new(5.9f, -1.3f), new(4.4f, 0.4f)];
        float pace = hero.MoveSpeed;
        foreach (UnitBase pet in Crowd.Add(game, Crowd.Pets, UnitCamp.Ally, i => middle + new Vector3(pets[i], 0))) pet.SetBattleMoveSpeed(pace);
        middle.X += 2 * pace * MeetingTime;
        foreach (UnitBase foe in Crowd.Add(game, [.. Crowd.Wakelings(3), "unit_201_legendary_01_leaf"], UnitCamp.Enemy, i => middle + new Vector3(foes[i], 0)))
            foe.SetBattleMoveSpeed(pace);
        Time.Scale = 1;
        game.Wait(MeetingTime - 0.5f);
    }
}
