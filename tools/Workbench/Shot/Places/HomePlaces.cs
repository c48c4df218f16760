/*
 * Gathers shots of the lobby, its story scenes, notices, a closed page and the settings, with
 * little prepared beforehand. Some are reached by the buttons a player would press, while the
 * shard scene, the unlock notice and the closed page are called up directly. The two places that
 * wait for the opening story set Progress to 0, since they do not start it themselves.
 */
using HammerHatch.Dungeons;
using HammerHatch.Guide;

namespace HammerHatch.Workbench.Shot.Places;

internal sealed class LobbyPlace : IShotPlace
{
    public string Name => "lobby";

    public void Go(ShotGame game, string[] args) => game.Wait(1);
}

internal sealed class LobbyBrowsePlace : IShotPlace
{
    public string Name => "lobby-browse";

    public void Go(ShotGame game, string[] args) => game.Press("btn_next");
}

/// <summary>The story's first words.</summary>
internal sealed class LobbyStoryPlace : IShotPlace
{
    public string Name => "lobby-story";

    public int Progress => 0;

    public float BestMoment(string[] args) => 2;

    public void Go(ShotGame game, string[] args)
    {
        game.Until(() => game.Shows("ui_plot"), "the story begins");
        game.Press("tap");
        game.Press("tap");
    }
}

/// <summary>What a boss says who has gone quiet, and what Odd thinks of it.</summary>
internal sealed class LobbyShardPlace : IShotPlace
{
    public string Name => "lobby-shard";

    public float BestMoment(string[] args) => 1;

    public void Go(ShotGame game, string[] args)
    {
        // Not awaited, because the scene needs the taps below to move on and Go has to be free to
        // give them. The first word chooses another scene.
        PlotSystem.Instance.PlayAsync(args.FirstOrDefault("plot_shard_01"), default).Forget();
        game.Until(() => game.Shows("ui_plot"), "the scene begins");
        game.Press("tap");
        game.Press("tap");
    }
}

/// <summary>The first tap of the game.</summary>
internal sealed class LobbyNewPlace : IShotPlace
{
    public string Name => "lobby-new";

    public int Progress => 0;

    public void Go(ShotGame game, string[] args)
    {
        game.Until(() => game.Shows("ui_plot"), "the story begins");
        // The hand comes only after the story, so that is skipped first, and each wait stands
        // before the step that relies on it.
        game.Press("btn_skip");
        game.Until(() => game.Shows("ui_tutorial"), "the hand points at the first fight");
        game.Wait(0.5f);
    }
}

internal sealed class FeatureUnlockedPlace : IShotPlace
{
    public string Name => "feature-unlocked";

    public void Go(ShotGame game, string[] args)
    {
        // Started without awaiting, so that the shot is taken while the notice stands. The word
        // must name a known feature, as the result of Find is used unchecked.
        UIFeatureUnlock.PresentAsync(AllFeature.Find(args.FirstOrDefault("pet"))!, false, null, default).Forget();
        game.Wait(1);
    }
}

/// <summary>A page at home that is still closed.</summary>
internal sealed class FeatureCoverPlace : IShotPlace
{
    public string Name => "feature-cover";

    public int Progress => 7;

    public void Go(ShotGame game, string[] args)
    {
        // Another word should name a page that is still closed at Progress 7, or there is no cover
        // to see.
        FeatureUtility.OnTab(args.FirstOrDefault(RushSystem.FeatureName));
        game.Wait(1);
    }
}

internal sealed class SettingsPlace : IShotPlace, IConfiguresGame
{
    public string Name => "settings";

    /// <summary>
    /// The values go to the fields by position, so a new field needs its value at the same place on
    /// the other side.
    /// </summary>
    public void Configure(GameConfigAsset config) =>
        (config.urlGooglePlay, config.privacyPolicyUrl, config.termsOfServiceUrl, config.supportEmail) =
        ("https://example.com/rate", "https://example.com/privacy", "https://example.com/terms", "help@example.com");

    public void Go(ShotGame game, string[] args) => game.Press("btn_setting");
}

internal sealed class LanguagesPlace : IShotPlace
{
    public string Name => "settings-language";

    public void Go(ShotGame game, string[] args)
    {
        game.Press("btn_setting");
        // This button stands within the settings, so they have to be opened first.
        game.Press("btn_language");
    }
}

internal sealed class TerminalPlace : IShotPlace
{
    public string Name => "terminal";

    public void Go(ShotGame game, string[] args)
    {
        game.Press("btn_setting");
        game.Press("btn_terminal");
    }
}
