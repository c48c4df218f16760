/*
 * Follows the names that story tables give to pictures, buttons, other rows and colour sets, and
 * reports those that lead nowhere. Find goes through one kind of row after another; IsButton and
 * LeadsSomewhere decide the cases where the kind of target depends on the name or the step.
 * Lookups go to the loaded tables, to the game's assets or to the texts of the program, and a
 * problem is told at the row, not at the line or step within it.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.World;
using HammerHatch.Guide;

namespace HammerHatch.Workbench.Check;

/// <summary>Whoever speaks has a face, each step of the story leads somewhere, and what changes its colours names a set of them.</summary>
public sealed class StoryIsWhole : IContentCheck
{
    /// <summary>
    /// With this before it, the rest of a button's id is the name of a feature: "btn_tab_shop"
    /// needs the feature "shop".
    /// </summary>
    private const string Tab = "btn_tab_";

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        CheckedGame game = CheckedGame.Of(content);
        DataSet tables = game.Tables;
        foreach (PlotData plot in tables.Rows<PlotData>())
            foreach (PlotLine line in plot.listLine)
            {
                // The picture of a speaker is required, so an empty name is looked up as well; a
                // passer-by is optional and may be empty.
                if (!game.Has(line.speakerPicture)) yield return plot.Problem($"shows '{line.speakerPicture}', which does not exist");
                if (line.passerBy.Length > 0 && !game.Has(line.passerBy)) yield return plot.Problem($"lets '{line.passerBy}' walk by, who does not exist");
                if (IsNoColor(line.wakelingElement)) yield return plot.Problem($"has no valid wakelingElement: {line.wakelingElement}");
            }
        foreach (TutData tutorial in tables.Rows<TutData>())
        {
            if (!game.Has(tutorial.speakerPicture)) yield return tutorial.Problem($"shows '{tutorial.speakerPicture}', which does not exist");
            foreach (TutStep step in tutorial.listStep)
                if (!IsButton(step.buttonId, tables)) yield return tutorial.Problem($"points at '{step.buttonId}', which is no button");
        }
        foreach (PlotSequenceData sequence in tables.Rows<PlotSequenceData>())
            foreach (PlotStep step in sequence.listStep)
                if (!LeadsSomewhere(step, tables)) yield return sequence.Problem($"names '{step.id}', which is no {step.type}");
        // A land counts as existing if it has a sky: "cave" is looked up as "land/cave/sky". An
        // empty coverLand means no land and passes.
        foreach (FeatureData feature in tables.Rows<FeatureData>())
            if (feature.coverLand.Length > 0 && !game.Has($"land/{feature.coverLand}/sky")) yield return feature.Problem($"lies in the land '{feature.coverLand}', which does not exist");
        // Tells only the first bad set of a style; the next one shows once that is corrected.
        foreach (ParticleStyle style in tables.Rows<ParticleStyle>())
            if (Array.Find(style.ColorSets, IsNoColor) is { } set) yield return style.Problem($"has no valid set of colours: {set}");
        foreach (EffectTemplateData effect in tables.Rows<EffectTemplateData>())
            if (IsNoColor(effect.colorSet)) yield return effect.Problem($"has no valid colorSet: {effect.colorSet}");

        // An empty name is a valid choice of no set, so only a name that is written and unknown is
        // a fault.
        bool IsNoColor(string set) => set.Length > 0 && !game.Content.Art.ColorSets.Contains(set);
    }

    /// <summary>The tabs' buttons are called after their features.</summary>
    private static bool IsButton(string id, DataSet tables) =>
        ProgramTexts.OfGame().Contains(id) || (id.StartsWith(Tab, StringComparison.Ordinal) && tables.Find<FeatureData>(id[Tab.Length..]) != null);

    /// <summary>
    /// The type of a step decides which table its id is sought in. Other types pass without a look
    /// at the id, so a new type that names a row needs its own case here.
    /// </summary>
    private static bool LeadsSomewhere(PlotStep step, DataSet tables) => step.type switch
    {
        PlotStepType.Plot => tables.Find<PlotData>(step.id) != null,
        PlotStepType.Tutorial => tables.Find<TutData>(step.id) != null,
        PlotStepType.OpenFeature => tables.Find<FeatureData>(step.id) != null,
        PlotStepType.WaitAction => tables.Find<ActionData>(step.id) != null,
        _ => true,
    };
}
