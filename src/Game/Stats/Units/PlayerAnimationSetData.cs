using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>How the hero moves with one kind of weapon: the addresses of nine clips.</summary>
public sealed class PlayerAnimationSetData : DataAsset, IValidatedRow
{
    public const int RequiredClipCount = 9;
    public const string IdleSlot = "Idle";
    public const string WalkSlot = "Walk";
    public const string RushSlot = "Rush";
    public const string AttackSlot = "Attack";
    public const string HurtSlot = "Hurt";
    public const string DieSlot = "Die";
    public const string HappySlot = "Happy";
    public const string LoseSlot = "Lose";
    public const string WinSlot = "Win";

    /// <summary>The event at which an attack strikes.</summary>
    public const string AttackCommitEventName = "OnAnimationAttackCommit";

    private static readonly string[] Slots = [IdleSlot, WalkSlot, RushSlot, AttackSlot, HurtSlot, DieSlot, HappySlot, LoseSlot, WinSlot];

    /// <summary>Standing; loops.</summary>
    public string idleClip { get; set; } = "";

    /// <summary>Walking; loops.</summary>
    public string walkClip { get; set; } = "";

    /// <summary>Running.</summary>
    public string rushClip { get; set; } = "";

    /// <summary>The attack, with the event at which it strikes.</summary>
    public string attackClip { get; set; } = "";

    /// <summary>Being hit.</summary>
    public string hurtClip { get; set; } = "";

    /// <summary>Falling.</summary>
    public string dieClip { get; set; } = "";

    /// <summary>Pleased.</summary>
    public string happyClip { get; set; } = "";

    /// <summary>After a defeat.</summary>
    public string loseClip { get; set; } = "";

    /// <summary>After a victory.</summary>
    public string winClip { get; set; } = "";

    /// <summary>The clip of a slot; null for another name or an empty slot.</summary>
    public string? GetClip(string slotName)
    {
        string? clip = slotName switch
        {
            IdleSlot => idleClip,
            WalkSlot => walkClip,
            RushSlot => rushClip,
            AttackSlot => attackClip,
            HurtSlot => hurtClip,
            DieSlot => dieClip,
            HappySlot => happyClip,
            LoseSlot => loseClip,
            WinSlot => winClip,
            _ => null,
        };
        return string.IsNullOrEmpty(clip) ? null : clip;
    }

    /// <summary>False with the first fault. While no clips are at hand, only their names are looked at.</summary>
    public bool TryValidate(out string error)
    {
        error = !Array.TrueForAll(Slots, HasClip) ? Fault("九个动画片段必须全部配置。", "all nine clips must be there")
            : !GamePuppets.IsReady ? ""
            : !Clip(IdleSlot)!.IsLooping || !Clip(WalkSlot)!.IsLooping ? Fault("待机和移动动画必须开启 Loop Time。", "the clips of standing and walking must loop")
            : !Clip(AttackSlot)!.HasEvent(AttackCommitEventName) ? Fault("攻击动画缺少 OnAnimationAttackCommit 事件。", "the clip of the attack lacks its event OnAnimationAttackCommit")
            : "";
        return error.Length == 0;
    }

    /// <summary>The clip itself, or null.</summary>
    public AnimationClip? Clip(string slotName) => GamePuppets.FindClip(GetClip(slotName));

    private bool HasClip(string slotName) => GamePuppets.IsReady ? Clip(slotName) != null : GetClip(slotName) != null;
}
