/*
 * Goes through the game's tables twice and yields one problem per fault, reported on the row that
 * causes it. Items come first: each way in listObtainNavigatorName must be the name of a
 * FeatureData row. Features come second, with their keys looked up in the English texts and their
 * icon in the art folder.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;

namespace HammerHatch.Workbench.Check;

/// <summary>Whatever is announced or has a button has its name, its description and its icon; the program finds them by the row's name.</summary>
public sealed class FeaturesAreWhole : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        // English is enough here, since LanguagesMatchEnglish asks each other language for every
        // English key.
        var texts = new TextTable(content, nameof(LanguageType.en));
        var art = new ArtLibrary(content.PathOf("art"));
        foreach (ItemData item in CheckedGame.Of(content).Tables.Rows<ItemData>())
            foreach (string way in item.listObtainNavigatorName)
                if (CheckedGame.Of(content).Tables.Find<FeatureData>(way) == null) yield return item.Problem($"can be had at '{way}', which is no feature");
        foreach (FeatureData feature in CheckedGame.Of(content).Tables.Rows<FeatureData>())
        {
            // Only a feature with neither an unlock presentation nor an entrance is passed over.
            if (!feature.showUnlockPresentation && feature.entranceType == FeatureEntranceType.None) continue;
            foreach (string key in new[] { feature.displayNameKey, feature.descriptionKey })
                if (!texts.Entries.ContainsKey(key)) yield return feature.Problem($"needs the text '{key}'");
            if (!art.Has(feature.icon)) yield return feature.Problem($"needs the drawing '{feature.icon}'");
        }
    }
}
