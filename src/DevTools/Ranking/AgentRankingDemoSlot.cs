using System.Globalization;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>A row of the simulated ranking. The name is set in the letters of its own language.</summary>
public sealed class AgentRankingDemoSlot : Component
{
    private LabelFont? nameFont;

    public Label? textName { get; init; }

    public Label? textScore { get; init; }

    public Label? textIndex { get; init; }

    public Label? textMeta { get; init; }

    /// <param name="rank">From 1.</param>
    public void SetData(int rank, string name, long score, string languageCode, string fontGroup)
    {
        if (textName != null)
        {
            textName.Text = name;
            // Where the font cannot be had, the row keeps the one that it has.
            (nameFont ??= new LabelFont(textName)).UseLanguageAsync(languageCode).Forget();
        }
        if (textIndex != null) textIndex.Text = string.Create(CultureInfo.InvariantCulture, $"#{rank}");
        if (textScore != null) textScore.Text = score.ToString(CultureInfo.InvariantCulture);
        if (textMeta != null) textMeta.Text = $"[{languageCode}] {fontGroup}";
    }
}
