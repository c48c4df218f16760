using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>The order of the campaign: which template each chapter is made from.</summary>
public sealed class CampaignScheduleData : GameDataBootstrapAsset
{
    public const int ChapterCount = 100;
    public const int LevelsPerChapter = 10;
    public const int TotalLevelCount = ChapterCount * LevelsPerChapter;

    /// <summary>Rises with each change, for those who build levels.</summary>
    public int revision { get; set; } = 1;

    /// <summary>The templates by id.</summary>
    public List<CampaignTemplateCatalogEntry?>? templateCatalog { get; set; } = [];

    /// <summary>One entry a chapter.</summary>
    public List<CampaignChapterSlot?>? chapters { get; set; } = [];

    public override void InitializeRuntime() => CampaignSchedule.Initialize(this);
}

/// <summary>Where a template lies.</summary>
public sealed class CampaignTemplateCatalogEntry
{
    /// <summary>Its id in the chapters' entries.</summary>
    public string? templateId { get; set; }

    /// <summary>Address of its row.</summary>
    public AssetReference templateReference { get; set; }
}

/// <summary>The template of a chapter.</summary>
public sealed class CampaignChapterSlot
{
    /// <summary>The chapter, from 1.</summary>
    public int chapterId { get; set; }

    /// <summary>Id of the template, written exactly as in the catalog.</summary>
    public string? templateId { get; set; }
}

/// <summary>Ten levels that one or more chapters are made from.</summary>
public sealed class CampaignChapterTemplateData : DataAsset
{
    public const int LevelsPerChapter = CampaignScheduleData.LevelsPerChapter;

    /// <summary>Its id.</summary>
    public string templateId { get; set; } = "";

    /// <summary>Address of the land.</summary>
    public AssetReference themeReference { get; set; }

    /// <summary>The levels in their order.</summary>
    public List<LevelData?>? levels { get; set; } = new(LevelsPerChapter);

    /// <param name="oneBasedLevelId">1 to 10.</param>
    public bool TryGetLevel(int oneBasedLevelId, out LevelData? level)
    {
        level = null;
        if (oneBasedLevelId is < 1 or > LevelsPerChapter || levels is not { Count: LevelsPerChapter }) return false;
        level = levels[oneBasedLevelId - 1];
        return level?.levelID == oneBasedLevelId;
    }
}
