/*
 * Builds and fills two small interface slots, one for an enemy and one for a reward. In each, the
 * static Build creates the scene objects and hands them to the component, and SetData then writes
 * the content, so a slot can be filled again without being rebuilt. The enemy slot also answers a
 * click with a short squash of its icon.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Campaign;

/// <summary>An enemy in the frame of its rarity, with its level.</summary>
public sealed class CampaignEnemySlot : Component
{
    public const float Size = 224;

    /// <summary>One frame a rarity, from the first on; one of them shows.</summary>
    public required SceneObject[] rarityObjects { get; init; }

    public required Image imgIcon { get; init; }

    public required Label textLevel { get; init; }

    public void SetData(UnitData unitData, int level)
    {
        imgIcon.ShowIcon(unitData.icon);
        textLevel.Say("dynamic:level_x", UILocalizationArgument.Raw(level.ToString(CultureInfo.InvariantCulture)));
        // Rarity values count from 1 and frames from 0, so rarity 3 shows frame 2. A value outside
        // the array leaves all frames hidden.
        for (int i = 0; i < rarityObjects.Length; i++) rarityObjects[i].Active = i == (int)unitData.enemyDisplayRarity - 1;
    }

    public static CampaignEnemySlot Build()
    {
        SceneObject slot = SceneObject.Ui("enemy");
        slot.Rect.SizeDelta = new Vector2(Size);
        // The order of AllRarities decides the order of the frames, and SetData picks by position,
        // so it must follow the rarity values.
        string[] sets = [.. PopupRarityUtility.AllRarities.Select(ItemKit.SetOf)];
        var enemy = new CampaignEnemySlot
        {
            rarityObjects = [.. sets.Select(set => slot.Plate("frame_" + set, "frame_rarity", 0, 0, Size, Size, Size / 160, set).Object)],
            imgIcon = slot.Icon("icon", "", Size / 2, Size / 2 - 4, Size * 0.78f),
            textLevel = slot.Note("level", Words.Plain(), Size / 2, Size + 30, Size, 28, KitColors.Soft, Engine.Text.TextAlign.Center),
        };
        slot.Add(enemy);
        slot.Add(new Button()).Clicked += enemy.Squash;
        return enemy;
    }

    private void Squash()
    {
        // Sets the squashed shape at once and lets the tween bring it back to 1, so a further
        // click starts from the same shape.
        imgIcon.Transform.LocalScale = new Vector2(1.15f, 0.8f);
        _ = imgIcon.Transform.TweenScale(1, 0.3f).WithEase(Ease.OutBack).Unscaled();
    }
}

/// <summary>An item that a level brings, with its count.</summary>
public sealed class CampaignRewardSlot : Component
{
    public const float Size = 168;

    public required Image imgIcon { get; init; }

    public required Label textCount { get; init; }

    public void SetData(ItemDataSlot slot)
    {
        // A slot without item data gets the default icon value, while its count is still written.
        imgIcon.ShowIcon(slot.itemData?.icon ?? default);
        textCount.Text = "+" + slot.num.ToString(CultureInfo.InvariantCulture);
    }

    public static CampaignRewardSlot Build()
    {
        SceneObject root = SceneObject.Ui("reward");
        root.Rect.SizeDelta = new Vector2(Size);
        Slot loot = root.Loot("loot", "", 0, 0, Size);
        // The component keeps the icon and count of the loot slot made above, so SetData writes
        // straight into that slot.
        return root.Add(new CampaignRewardSlot { imgIcon = loot.Icon, textCount = loot.Count });
    }
}
