/*
 * Switches between two child lights by rarity and turns a transform by frame time. SetRarity finds
 * the lights on first use and remembers the rarity, so OnCreate can apply one that was given
 * earlier. OnCreate also settles the target and starting angle on which FrameUpdate and OnEnable
 * rely.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Light that turns behind rare loot, in the colour of its rarity.</summary>
public sealed class BattleDropItemFXHandler : Component, IFrameUpdate
{
    private SceneObject? basic, arcane;
    private float initialLocalRotation;
    private Rarity shown = Rarity.None;

    /// <summary>What turns; its own object unless it is set.</summary>
    public Transform? rotationTarget { get; set; }

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed { get; init; } = 45;

    public void SetRarity(Rarity rarity)
    {
        shown = rarity;
        basic ??= Object.At("basic");
        arcane ??= Object.At("arcane");
        if (basic != null)
        {
            // Arcane has a light of its own, and None leaves both dark.
            basic.Active = rarity is not (Rarity.None or Rarity.Arcane);
            if (basic.Get<SpriteRenderer>() is { } light) light.Color = ColorOf(rarity);
        }
        if (arcane != null) arcane.Active = rarity == Rarity.Arcane;
    }

    public void FrameUpdate()
    {
        if (rotationSpeed != 0) rotationTarget!.LocalRotation += rotationSpeed * Time.Delta;
    }

    protected override void OnCreate()
    {
        rotationTarget ??= Transform;
        initialLocalRotation = rotationTarget.LocalRotation;
        SetRarity(shown);
    }

    /// <summary>
    /// Each time it is enabled it starts from the same angle, not from where it stopped.
    /// </summary>
    protected override void OnEnable() => rotationTarget!.LocalRotation = initialLocalRotation;

    /// <summary>
    /// The colour instance comes first, then the sheet of the configuration, then white.
    /// </summary>
    private static Rgba ColorOf(Rarity rarity) =>
        UtilityColor.TryGetInstance(out UtilityColor? colors) ? colors.GetRarityColor(rarity) : GameConfig.main?.colorSheet?.GetRarityColor(rarity) ?? Rgba.White;
}
