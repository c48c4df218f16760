/*
 * Builds the campaign's wave table as text. Two nested loops go through the templates and, within
 * each, the levels of a chapter; the groups that Campaign.WavesOf gives for a pair become one
 * named record. Nothing is read from the content folder, and the text is only returned:
 * WriteCommand compares and saves it.
 */
using System.Text;
using HammerHatch.Battle;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Recipes;

/// <summary>The waves of all stages.</summary>
internal sealed class CampaignWaves : IRecipe
{
    public string File => "tables/levels/campaign_waves.json";

    public string Write(ContentFolder content)
    {
        var text = new StringBuilder("{\n  // Written by 'workbench write'; change the recipe in tools/Workbench/Recipes/Campaign.cs.\n  \"WavePatternData\": [\n");
        // Empty before the first record and a comma with a line break from then on, so no comma
        // trails the last record.
        string separator = "";
        for (int template = 1; template <= Campaign.Templates; template++)
        {
            for (int level = 1; level <= CampaignScheduleData.LevelsPerChapter; level++)
            {
                string name = CampaignPatternOwnership.GetPatternAssetName(Campaign.Digits(template, "0"), level);
                IEnumerable<string> waves = Campaign.WavesOf(template, level).Select(wave => "{ \"preSpawnEnemies\": ["
                    + string.Join(", ", wave.Select(group => $"{{ \"unitData\": \"{group.Unit}\", \"count\": {Campaign.Digits(group.Count, "0")} }}")) + "] }");
                text.Append(separator).Append($"    {{ \"Name\": \"{name}\", \"waves\": [\n      ").AppendJoin(",\n      ", waves).Append(" ] }");
                separator = ",\n";
            }
        }
        return text.Append("\n  ]\n}\n").ToString();
    }
}
