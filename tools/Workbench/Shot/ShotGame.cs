using HammerHatch.Campaign;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Drawing;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot;

/// <summary>The real game without a window, started on a new save and brought to some progress.</summary>
internal sealed class ShotGame : IDisposable
{
    private const float Frame = 1 / 60f;

    private static readonly (string Item, int Count)[] Purse =
        [(ItemConstant.CURRENCY_COIN, 4820), (ItemConstant.CURRENCY_GEM, 135), (ItemConstant.CURRENCY_HAMMER, 38)];

    private static TextEngine? letters;

    private readonly string folder = Directory.CreateTempSubdirectory("hammer-hatch-shot-").FullName;

    /// <param name="completedLevels">Campaign levels that the player has won; 0 for the very first start.</param>
    /// <param name="configure">Changes the shipped configuration.</param>
    /// <param name="pack">Gives the player what he has before the lobby opens.</param>
    public ShotGame(int completedLevels, Action<GameConfigAsset>? configure = null, Action? pack = null)
    {
        Program = GameProgram.Start(new GameProgramOptions
        {
            DataFolder = folder,
            Seed = 7,
            Additions = HammerHatch.Program.Additions.For,
            Configure = config =>
            {
                config.debugTool = DebugTool.Off;
                configure?.Invoke(config);
            },
        });
        UiSystem.Text = letters ??= new TextEngine(static line => Log.Warning(line));
        Until(() => GameData.userData != null, "the save is read");
        if (completedLevels > 0) Advance(completedLevels);
        if (pack != null)
        {
            Until(() => GearSystem.TryGetInstance(out _) && AllBattleGear.Table != null, "the anvil stands");
            pack();
        }
        Until(() => Program.IsHome && !UILanding.IsShowing, "the lobby stands");
        if (completedLevels > 0)
        {
            foreach ((string item, int count) in Purse) ItemControl.GainItem(item, count);
            HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        }
        Wait(1);
    }

    public GameProgram Program { get; }

    /// <summary>Brings a save that was just read to somebody who has come some way and has seen everything open that he earned.</summary>
    public static void Advance(int completedLevels)
    {
        UserProgress progress = GameData.userData!.userProgress!;
        progress.isFirstGame = false;
        CampaignSystem.userdata.completedLevelCount = completedLevels;
        CampaignSystem.userdata.hasCompletedFirstDefeat = completedLevels > 3;
        progress.listUnlockedFeatureName = [.. AllFeature.dictData!.Keys.Where(FeatureUtility.CheckIsUnlock)];
    }

    /// <summary>Lets the game go on.</summary>
    public void Wait(float seconds)
    {
        for (float time = 0; time < seconds; time += Frame)
        {
            Program.Runtime.Step(Frame, draw: false);
            Thread.Yield();
        }
    }

    /// <summary>Lets it go on until something holds.</summary>
    public void Until(Func<bool> condition, string what)
    {
        if (!Program.RunUntil(condition, Frame)) throw new InvalidOperationException($"It does not come so far that {what}.");
    }

    /// <summary>Whether an object of a name is on the screen.</summary>
    public bool Shows(string name) => Program.Runtime.Scenes.All.Any(scene => scene.Roots.Any(root => IsShown(root, name)));

    /// <summary>Presses the first active button of a name and lets what follows happen.</summary>
    public void Press(string name)
    {
        Tap(name);
        Wait(0.6f);
    }

    /// <summary>Presses the first active button of a name, or the one below it.</summary>
    public void Tap(string name)
    {
        foreach (Scene scene in Program.Runtime.Scenes.All)
            foreach (SceneObject root in scene.Roots)
                if (Find(root, name) is { } button)
                {
                    button.Click();
                    return;
                }
        throw new InvalidOperationException($"There is no active button '{name}'.");
    }

    /// <summary>Draws the next frame.</summary>
    public DrawList Picture()
    {
        Program.Runtime.Step(Frame);
        return Program.Runtime.Picture;
    }

    public void Dispose()
    {
        Program.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private static bool IsShown(SceneObject node, string name) =>
        node.ActiveInHierarchy && node.Exists() && (node.Name == name || node.Children.Any(child => IsShown(child, name)));

    private static Button? Find(SceneObject node, string name)
    {
        if (!node.ActiveInHierarchy || !node.Exists()) return null;
        if (node.Name == name && node.Find<Button>() is { } button) return button;
        foreach (SceneObject child in node.Children)
            if (Find(child, name) is { } found) return found;
        return null;
    }
}
