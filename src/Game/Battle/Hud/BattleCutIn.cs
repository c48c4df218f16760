using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>A banner that crosses a fight for a moment.</summary>
public class BattleCutInBase : Component
{
    private const string ShowTrigger = "OnShow";

    /// <summary>Found on the same object unless it is set.</summary>
    public Animator? animator { get; set; }

    public virtual void Init()
    {
        animator ??= Object.Get<Animator>();
        Hide();
    }

    public virtual void OnShow()
    {
        Object.Active = true;
        animator?.SetTrigger(ShowTrigger);
    }

    public virtual void Hide()
    {
        animator?.ResetTrigger(ShowTrigger);
        Object.Active = false;
    }

    /// <summary>Called by the motion at its end.</summary>
    public void OnHidden() => Hide();
}

/// <summary>Says who has come to fight.</summary>
public sealed class BattleCutInFight : BattleCutInBase
{
    /// <summary>Key of its sound, or null.</summary>
    public string? sfxOnShow { get; init; }

    public required Label Name { get; init; }

    /// <param name="nameKey">Text key of whoever comes.</param>
    public void Announce(string nameKey)
    {
        Name.Say(nameKey);
        OnShow();
    }

    public override void OnShow()
    {
        base.OnShow();
        AudioManager.PlayEffect(sfxOnShow);
    }

    /// <summary>Puts the banner on a page; it waits out of sight.</summary>
    public static BattleCutInFight AddTo(SceneObject page)
    {
        SceneObject root = page.Layer("cut_in"), band = root.Plate("band", "ribbon", 190, 470, 700, 150, 0).Object;
        band.Get<Image>()!.CatchesTouches = false;
        band.Icon("skull", "wave_node_boss", 350, -18, 150);
        Label name = band.Title("name", Words.Plain(), 350, 66, 480, 60, line: KitColors.LineDanger);
        root.Moves(band, first: "");
        root.Active = false;
        return root.Add(new BattleCutInFight { sfxOnShow = "sfx_battle_flow_boss_warning", Name = name });
    }
}
