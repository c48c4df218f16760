using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>A line with one mark for each wave.</summary>
public sealed class BattleWaveProgress : Component
{
    private bool isResolved;

    public Slider? slider { get; set; }

    public BattleWaveProgressNode[] nodes { get; set; } = [];

    public int NodeCount
    {
        get
        {
            Resolve();
            return nodes.Length;
        }
    }

    public void Init()
    {
        Resolve();
        SetDisplayedProgress(0);
        SetNodeState(0, 0, true);
    }

    /// <param name="activeWaveIndex">The wave that is fought; without meaning unless there is one.</param>
    /// <param name="completedWaveCount">Waves that are over.</param>
    /// <param name="hasActiveWave">Whether one is fought.</param>
    public void SetNodeState(int activeWaveIndex, int completedWaveCount, bool hasActiveWave)
    {
        for (int i = 0; i < NodeCount; i++)
            nodes[i].SetState(hasActiveWave && i == Math.Clamp(activeWaveIndex, 0, nodes.Length - 1), i < Math.Clamp(completedWaveCount, 0, nodes.Length));
    }

    /// <summary>How far along the line a wave's mark stands, 0 to 1.</summary>
    public float GetProgressForWave(int waveIndex) => NodeCount switch
    {
        0 => 0,
        1 => 1,
        int count => (float)Math.Clamp(waveIndex, 0, count - 1) / (count - 1),
    };

    public void SetDisplayedProgress(float value)
    {
        Resolve();
        slider?.SetWithoutNotify(slider.Min + Math.Clamp(value, 0, 1) * (slider.Max - slider.Min));
    }

    private void Resolve()
    {
        if (isResolved) return;
        isResolved = true;
        slider ??= Object.Find<Slider>();
        if (slider != null) slider.Interactable = false;
        if (nodes.Length == 0) nodes = [.. Object.FindAll<BattleWaveProgressNode>()];
    }
}

/// <summary>One wave's mark: to come, fought now, or over.</summary>
public sealed class BattleWaveProgressNode : Component
{
    /// <summary>Child "on" unless it is set.</summary>
    public SceneObject? activeState { get; set; }

    /// <summary>Child "done" unless it is set.</summary>
    public SceneObject? completedState { get; set; }

    /// <summary>The mark of a wave to come.</summary>
    public Image? next { get; init; }

    /// <summary>The mark of a wave that is fought.</summary>
    public Image? on { get; init; }

    /// <summary>Light behind a boss who is fought.</summary>
    public SceneObject? danger { get; init; }

    /// <summary>Warns of a boss in this wave, or not.</summary>
    public void SetBoss(bool hasBoss)
    {
        if (danger != null) danger.Active = hasBoss;
        if (next != null) next.Sprite = KitArt.Sprite(hasBoss ? "wave_node_boss" : "wave_node_next");
        if (on != null) on.Sprite = KitArt.Sprite(hasBoss ? "wave_node_boss" : "wave_node_current");
    }

    public void SetState(bool isActive, bool isCompleted)
    {
        activeState ??= Object.At("on");
        completedState ??= Object.At("done");
        if (activeState != null) activeState.Active = isActive && !isCompleted;
        if (completedState != null) completedState.Active = isCompleted;
    }
}
