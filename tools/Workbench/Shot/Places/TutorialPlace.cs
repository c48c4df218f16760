using HammerHatch.Guide;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>A tutorial at one of its steps: "shot tutorial tut_gear 2".</summary>
internal sealed class TutorialPlace : IShotPlace
{
    public string Name => "tutorial";

    /// <summary>The anvil is explained while there are places to fill.</summary>
    public int ProgressFor(string[] args) => args.FirstOrDefault("tut_gear") == "tut_gear" ? 5 : 16;

    public void Go(ShotGame game, string[] args)
    {
        string name = args.FirstOrDefault("tut_gear");
        int step = args.Length > 1 && int.TryParse(args[1], out int number) ? number : 2;
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 5);
        TutSystem.Instance.PlayAsync(name, default).Forget();
        for (int i = 1; ; i++)
        {
            game.Until(() => game.Shows("ui_tutorial"), $"step {i} is shown");
            game.Wait(0.6f);
            if (i == step) return;
            TutorialButtonTarget.Find(AllTut.Find(name)!.listStep[i - 1].buttonId)!.Button!.Click();
            game.Wait(0.1f);
        }
    }
}
