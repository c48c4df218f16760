using HammerHatch.Engine.Drawing;
using HammerHatch.Tests;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Sim.Taps;

/// <summary>A hand that does whatever comes to its mind: mostly it presses what can be pressed, as players do who want to know what is there.</summary>
internal sealed class RandomHand
{
    /// <summary>Seconds that closing and answering may take until the lobby is there again; a battle in between has its own end.</summary>
    private const double LongestWayHome = 120;

    /// <summary>How many things it compares before it presses one.</summary>
    private const int Looks = 3;

    private readonly FastGame game;
    private readonly Random random;
    private readonly TapDiary diary;
    private readonly UiPointer pointer;
    private readonly List<SceneObject> buttons = [];
    private readonly Dictionary<string, int> tries;
    private readonly (int Weight, Action Act)[] acts;
    private readonly int allWeights;
    private int frames;

    /// <param name="game">What it plays.</param>
    /// <param name="random">Decides for it.</param>
    /// <param name="diary">Hears of everything that it does.</param>
    /// <param name="tries">How often it pressed what: the less, the sooner it does.</param>
    public RandomHand(FastGame game, Random random, TapDiary diary, Dictionary<string, int> tries)
    {
        (this.game, this.random, this.diary, this.tries) = (game, random, diary, tries);
        pointer = new UiPointer(game.Program.Runtime, Step);
        acts =
        [
            (60, PressButton), (5, PressTwice), (3, HoldButton), (9, TapAnywhere), (7, Drag), (3, Wheel), (7, Escape), (2, Enter), (2, Type), (2, WaitLong), (1, LookAway),
        ];
        allWeights = acts.Sum(act => act.Weight);
    }

    private static Vector2 Anywhere(Random random) => new(random.Next(Screen.Width), random.Next(Screen.Height));

    /// <summary>Does something, and waits a moment; now and then no longer than a frame.</summary>
    public void Act()
    {
        int choice = random.Next(allWeights);
        foreach ((int weight, Action act) in acts)
        {
            choice -= weight;
            if (choice >= 0) continue;
            act();
            break;
        }
        pointer.Wait(random.Next(4) == 0 ? random.Next(1, 5) : random.Next(10, 70));
    }

    public void Wait(double seconds) => pointer.Wait((int)(seconds * 60));

    /// <summary>Closes what is open, and answers where closing is not enough, until the lobby is there.</summary>
    /// <returns>False where it never comes.</returns>
    public bool GoHome()
    {
        double calm = 0;
        while (!IsInLobby())
        {
            if (calm > LongestWayHome) return false;
            double before = diary.Time;
            Escape();
            pointer.Wait(40);
            // Closing is not always enough: some things want an answer, and a new smith has to do what the finger shows.
            if (!IsInLobby()) new[] { Escape, Enter, PressButton }[random.Next(3)]();
            pointer.Wait(20);
            if (!HammerHatch.Battle.BattleData.isBattleRunning) calm += diary.Time - before;
        }
        return true;
    }

    /// <summary>Whether nothing lies over the lobby and its great button can be pressed.</summary>
    public bool IsInLobby() => game.Program.IsHome && !PopupControl.HasActivePopup && !ActingSystem.Instance.IsActing && pointer.Reaches("btn_fight");

    private void Step(InputFrame input)
    {
        // A picture now and then: drawing has faults of its own.
        game.Step(input, draw: ++frames % 20 == 0);
        diary.Time += 1 / 60.0;
    }

    private void PressButton()
    {
        if (Choose() is not { } button) return;
        diary.Note("press " + Describe(button));
        pointer.Click(button);
    }

    private void PressTwice()
    {
        if (Choose() is not { } button) return;
        diary.Note("press twice " + Describe(button));
        pointer.Click(button);
        pointer.Press(pointer.Position);
        pointer.Release();
    }

    private void HoldButton()
    {
        if (Choose() is not { } button) return;
        diary.Note("hold " + Describe(button));
        UiPointer.IsOnTop(button, out Vector2 middle, out _);
        pointer.Press(middle);
        pointer.Wait(random.Next(20, 120));
        pointer.Release();
    }

    private void TapAnywhere()
    {
        Vector2 place = Anywhere(random);
        diary.Note($"tap at {place}");
        pointer.Click(place);
    }

    private void Drag()
    {
        Vector2 from = Anywhere(random), to = Anywhere(random);
        diary.Note($"drag from {from} to {to}");
        pointer.Drag(from, to, random.Next(2, 20));
    }

    private void Wheel()
    {
        int steps = random.Next(-5, 6);
        pointer.Move(Anywhere(random));
        diary.Note($"turn the wheel by {steps} at {pointer.Position}");
        pointer.Wheel(steps);
    }

    private void Escape() => Key(InputKeys.Escape);

    private void Enter() => Key(InputKeys.Enter);

    private void Key(InputKeys key)
    {
        diary.Note(key.ToString());
        pointer.Type("", key);
    }

    private void Type()
    {
        if (UiSystem.Focused == null) return;
        string text = random.Next(3) switch { 0 => "Ada", 1 => " \t", _ => "Ω≈ç√∫ 龍の鍛冶屋 👩‍🔧 and many more letters than fit" };
        diary.Note($"type '{text}'");
        pointer.Type(text);
    }

    private void WaitLong()
    {
        int seconds = random.Next(2, 15);
        diary.Note($"wait {seconds} s");
        Wait(seconds);
    }

    /// <summary>Turns to another window, or puts this one away for up to a day.</summary>
    private void LookAway()
    {
        bool minimises = random.Next(2) == 0;
        int seconds = random.Next(3) == 0 ? random.Next(86400) : random.Next(60);
        diary.Note($"{(minimises ? "minimise" : "look away")} for {seconds} s");
        EngineRuntime runtime = game.Program.Runtime;
        runtime.NotifyFocused(false);
        if (minimises) runtime.NotifyPaused(true);
        else pointer.Wait(random.Next(30));
        game.Now = TimeManager.Instance.GetCurrentTimeStamp() + seconds;
        if (minimises) runtime.NotifyPaused(false);
        runtime.NotifyFocused(true);
    }

    /// <summary>Of a few things that a touch would reach, the one that was tried least; null where there is nothing.</summary>
    private SceneObject? Choose()
    {
        buttons.Clear();
        foreach (Scene scene in game.Program.Runtime.Scenes.All)
            foreach (SceneObject root in scene.Roots) Gather(root);
        SceneObject? best = null;
        int least = int.MaxValue;
        for (int looks = 0; looks < Looks && buttons.Count > 0;)
        {
            int i = random.Next(buttons.Count);
            SceneObject button = buttons[i];
            buttons[i] = buttons[^1];
            buttons.RemoveAt(buttons.Count - 1);
            if (!UiPointer.IsOnTop(button, out _, out _)) continue;
            looks++;
            int tried = tries.GetValueOrDefault(Name(button));
            if (tried >= least) continue;
            (best, least) = (button, tried);
        }
        if (best != null) tries[Name(best)] = least + 1;
        return best;
    }

    private void Gather(SceneObject thing)
    {
        if (!thing.ActiveInHierarchy) return;
        foreach (Component component in thing.Components)
        {
            if (component is not IPointerClick || !component.IsActiveAndEnabled || component is Control { CanInteract: false }) continue;
            buttons.Add(thing);
            break;
        }
        foreach (SceneObject child in thing.Children) Gather(child);
    }

    /// <summary>The end of its path, which is what one finds it by.</summary>
    private static string Name(SceneObject thing) => string.Join('/', thing.Path.Split('/').TakeLast(4));

    private static string Describe(SceneObject thing)
    {
        string? words = thing.Find<Label>()?.Text;
        return Name(thing) + (string.IsNullOrEmpty(words) ? "" : $" \"{words}\"");
    }
}
