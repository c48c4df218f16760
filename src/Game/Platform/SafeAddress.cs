using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Platform;

/// <summary>Which addresses may be used. They come from documents that can be replaced from outside.</summary>
public static class SafeAddress
{
    /// <summary>A web page that may be opened for the player: anything else could run a program.</summary>
    public static bool TryPage(string? text, [NotNullWhen(true)] out Uri? address) =>
        Uri.TryCreate(text, UriKind.Absolute, out address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp);

    /// <summary>A server that may be talked to: by https, or on this machine, for tests.</summary>
    public static bool TryService(string? text, [NotNullWhen(true)] out Uri? address) => TryPage(text, out address) && (address.Scheme == Uri.UriSchemeHttps || address.IsLoopback);
}
