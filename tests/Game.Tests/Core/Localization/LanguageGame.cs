using System.Text.Json;
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Core;

/// <summary>A program whose language packs are written by the test, and whose packs and fonts can be slow or missing.</summary>
public sealed class LanguageGame : TestGame, IAssetSource
{
    private readonly IAssetSource fonts = new FontSource();
    private readonly SceneObject page;

    public LanguageGame()
    {
        Runtime.Assets.AddSource(this);
        page = SceneObject.Ui("page");
        page.Add<Canvas>();
        Scenes.Active.Add(page);
        TakeLog();
    }

    /// <summary>Pack files by language code.</summary>
    public Dictionary<string, string> Packs { get; } = [];

    /// <summary>Addresses that cannot be loaded.</summary>
    public HashSet<string> Broken { get; } = [];

    public void AddPack(string code, params (string Key, string Text)[] texts) =>
        Packs[code] = JsonSerializer.Serialize(new { locale = code, entries = texts.ToDictionary(text => text.Key, text => text.Text) });

    /// <summary>Starts in a language, fonts included.</summary>
    public FontManager Start(LanguageType language = LanguageType.en)
    {
        LocalizationControl.SetRuntimeLanguageOverride(language);
        FontManager manager = Scenes.Create("fonts").Add<FontManager>();
        Assert.True(Complete(LocalizationResolver.ReloadAsync()));
        Complete(manager.InitFont());
        return manager;
    }

    public bool Switch(LanguageType language) => Complete(LocalizationControl.ApplyRuntimeLanguageOverride(language));

    /// <summary>Puts a label with its handler on the page, both set up as a template would.</summary>
    public (Label Label, UILocalizationHandler Handler) AddLabel(string key, float outline = 0)
    {
        SceneObject thing = SceneObject.Ui("text");
        Label label = thing.Add(new Label { OutlineWidth = outline, Text = "template" });
        var handler = thing.Add(new UILocalizationHandler { localizationKey = key, isDynamic = key.Length == 0 });
        page.AddChild(thing);
        return (label, handler);
    }

    public override void Dispose()
    {
        Device.Language = DeviceLanguage.Unknown;
        base.Dispose();
    }

    bool IAssetSource.Has(string address, Type kind) =>
        !Broken.Contains(address) && (PackAt(address) != null ? kind == typeof(TextAsset) : fonts.Has(address, kind));

    Task<object?> IAssetSource.LoadAsync(string address, Type kind) =>
        PackAt(address) is { } pack ? Task.FromResult<object?>(new TextAsset(address, pack)) : fonts.LoadAsync(address, kind);

    private string? PackAt(string address) => Packs.GetValueOrDefault(address.Replace(LocalizationRuntimeJsonLoader.AddressPrefix, ""));
}
