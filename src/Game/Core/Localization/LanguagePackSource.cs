using System.Text;
using System.Text.Json;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>
/// Joins the text files of each language into one language pack. Texts lie in a folder for each language, a file for each subject:
/// "en/gear.json" holds <c>{ "key": "text", … }</c>.
/// </summary>
public sealed class LanguagePackSource(string textFolder) : IAssetSource
{
    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(TextAsset)) && FolderOf(address) != null;

    public async Task<object?> LoadAsync(string address, Type kind) => FolderOf(address) is { } folder ? new TextAsset(address, await Worker.Run(() => Join(folder))) : null;

    private string? FolderOf(string address)
    {
        if (!address.StartsWith(LocalizationRuntimeJsonLoader.AddressPrefix, StringComparison.Ordinal)) return null;
        // The code comes from a file of the player's: only a known language leads to a folder.
        string code = address[LocalizationRuntimeJsonLoader.AddressPrefix.Length..];
        string folder = Path.Combine(textFolder, code);
        return Enum.GetNames<LanguageType>().Contains(code) && Directory.Exists(folder) ? folder : null;
    }

    private static string Join(string folder)
    {
        using var pack = new MemoryStream();
        using (var writer = new Utf8JsonWriter(pack))
        {
            writer.WriteStartObject();
            writer.WriteString("locale", Path.GetFileName(folder));
            writer.WriteStartObject("entries");
            foreach (string file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal)) Copy(file, writer);
            writer.WriteEndObject();
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(pack.GetBuffer(), 0, (int)pack.Length);
    }

    /// <summary>One damaged file must not silence the whole language.</summary>
    private static void Copy(string file, Utf8JsonWriter writer)
    {
        try
        {
            using JsonDocument texts = JsonDocument.Parse(File.ReadAllBytes(file));
            foreach (JsonProperty text in texts.RootElement.EnumerateObject()) text.WriteTo(writer);
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or IOException)
        {
            GLog.LogError($"The texts in '{file}' cannot be read: {exception.Message}");
        }
    }
}
