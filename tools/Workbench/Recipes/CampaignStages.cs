/*
 * Puts together a JSON table as text: the schedule with its catalog and chapters, then the chapter
 * templates, then the levels of each template. The numbers, difficulties and rewards come from
 * Campaign; nothing is read from the content folder. The sections refer to each other by name, so
 * each name is built by TemplateName or LevelName, and a change there reaches both ends of a
 * reference.
 */
using System.Globalization;
using System.Text;
using HammerHatch.Battle;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Recipes;

/// <summary>The order of the chapters, their templates, and the ten levels of each.</summary>
internal sealed class CampaignStages : IRecipe
{
    public string File => "tables/levels/campaign_stages.json";

    public string Write(ContentFolder content)
    {
        IEnumerable<int> templates = Enumerable.Range(1, Campaign.Templates), levels = Enumerable.Range(1, CampaignScheduleData.LevelsPerChapter);
        // The heading is a // comment, which strict JSON does not know, so whatever reads the
        // table has to accept comments.
        var text = new StringBuilder("{\n  // Written by 'workbench write'; change the recipe in tools/Workbench/Recipes/Campaign.cs.\n");
        text.Append("  \"CampaignScheduleData\": [\n    {\n      \"Name\": \"config_campaign_schedule\",\n      \"templateCatalog\": [\n        ");
        text.AppendJoin(",\n        ", templates.Select(t => $"{{ \"templateId\": \"{Campaign.Digits(t, "0")}\", \"templateReference\": \"{TemplateName(t)}\" }}"));
        text.Append("\n      ],\n      \"chapters\": [\n        ");
        // Chapters can share a template: 3 and 4 both get template 3, as 3 + (3 - 3) / 2 and 3 +
        // (4 - 3) / 2 are both 3.
        text.AppendJoin(",\n        ", Enumerable.Range(1, CampaignScheduleData.ChapterCount)
            .Select(c => $"{{ \"chapterId\": {Campaign.Digits(c, "0")}, \"templateId\": \"{Campaign.Digits(Campaign.TemplateOf(c), "0")}\" }}"));
        text.Append("\n      ]\n    }\n  ],\n  \"CampaignChapterTemplateData\": [\n    ");
        text.AppendJoin(",\n    ", templates.Select(t => $"{{ \"Name\": \"{TemplateName(t)}\", \"templateId\": \"{Campaign.Digits(t, "0")}\", \"themeReference\": \"theme_{Campaign.LandOf(t)}\", \"levels\": ["
            + string.Join(", ", levels.Select(l => $"\"{LevelName(t, l)}\"")) + "] }"));
        text.Append("\n  ],\n  \"LevelData\": [\n    ");
        // Lists all levels of one template before those of the next.
        text.AppendJoin(",\n    ", templates.SelectMany(t => levels.Select(l => Level(t, l))));
        return text.Append("\n  ]\n}\n").ToString();
    }

    /// <summary>
    /// Padded to three digits, so template 7 becomes campaign_template_007 and names sort in order
    /// of number.
    /// </summary>
    private static string TemplateName(int template) => "campaign_template_" + Campaign.Digits(template, "000");

    /// <summary>
    /// Level 3 of template 7 becomes campaign_template_007_03.
    /// </summary>
    private static string LevelName(int template, int level) => $"{TemplateName(template)}_{Campaign.Digits(level, "00")}";

    /// <summary>
    /// Texts go in without escaping, so names must not hold quotes or backslashes. The pattern's
    /// name is asked of CampaignPatternOwnership with the template's plain digits, "7" and not
    /// "007".
    /// </summary>
    private static string Level(int template, int level) =>
        $"{{ \"Name\": \"{LevelName(template, level)}\", \"levelID\": {Campaign.Digits(level, "0")}, \"difficultyData\": \"{Campaign.DifficultyOf(template, level)}\", {Strength(Campaign.StrengthOf(template, level))}"
        + $"\"campaignWavePatternReference\": \"{CampaignPatternOwnership.GetPatternAssetName(Campaign.Digits(template, "0"), level)}\",\n      "
        + $"\"firstClearRewards\": [{Slots(Campaign.FirstClearOf(template, level))}],\n      \"repeatClearRewards\": [{Slots(Campaign.RepeatClear)}] }}";

    /// <summary>
    /// At 100 percent the field is left out altogether. Otherwise the text brings its own comma,
    /// because another field follows. Dividing as decimal keeps the value exact, 95 giving 0.95,
    /// and the invariant culture writes a point on any machine.
    /// </summary>
    private static string Strength(int percent) => percent == 100 ? "" : string.Create(CultureInfo.InvariantCulture, $"\"enemyStatMultiplier\": {percent / 100m}, ");

    /// <summary>
    /// Joining puts commas only between rewards, so none at all leaves an empty array.
    /// </summary>
    private static string Slots(IEnumerable<(string Item, int Count)> rewards) =>
        string.Join(", ", rewards.Select(reward => $"{{ \"itemData\": \"{reward.Item}\", \"num\": {Campaign.Digits(reward.Count, "0")} }}"));
}
