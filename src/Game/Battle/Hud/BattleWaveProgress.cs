using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>A line with one mark for each wave.</summary>
public sealed class BattleWaveProgress : Component
{
    public required Slider slider { get; init; }

    public required BattleWaveProgressNode[] nodes { get; init; }

    public int NodeCount => nodes.Length;

    public void Init()
    {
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

    public void SetDisplayedProgress(float value) => slider.SetWithoutNotify(slider.Min + Math.Clamp(value, 0, 1) * (slider.Max - slider.Min));
}

/// <summary>One wave's mark: to come, fought now, or over.</summary>
public sealed class BattleWaveProgressNode : Component
{
    /// <summary>Shown while the wave is fought.</summary>
    public required SceneObject activeState { get; init; }

    /// <summary>Shown once it is over.</summary>
    public required SceneObject completedState { get; init; }

    /// <summary>The mark of a wave to come.</summary>
    public required Image next { get; init; }

    /// <summary>The mark of a wave that is fought.</summary>
    public required Image on { get; init; }

    /// <summary>Light behind a boss who is fought.</summary>
    public required SceneObject danger { get; init; }

    /// <summary>Warns of a boss in this wave, or not.</summary>
    public void SetBoss(bool hasBoss)
    {
        danger.Active = hasBoss;
        next.Sprite = KitArt.Sprite(hasBoss ? "wave_node_boss" : "wave_node_next");
        on.Sprite = KitArt.Sprite(hasBoss ? "wave_node_boss" : "wave_node_current");
        // His horns take a part of the picture's room.
        on.Transform.LocalScale = new Vector2(hasBoss ? 1.25f : 1);
    }

    public void SetState(bool isActive, bool isCompleted)
    {
        activeState.Active = isActive && !isCompleted;
        completedState.Active = isCompleted;
    }
}
