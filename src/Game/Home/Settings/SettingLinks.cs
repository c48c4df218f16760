using HammerHatch.Platform;

namespace HammerHatch.Home;

/// <summary>
/// Where the settings lead outside the game: to the publisher's services where they run, else to the configured addresses. What has
/// neither is not offered.
/// </summary>
internal static class SettingLinks
{
    private static bool HasServices => OperationsSdkRuntime.State == OperationsSdkInitState.Initialized;

    private static GameConfigAsset? Config => GameConfig.main;

    public static bool CanRate => HasServices || IsAddress(Config?.urlGooglePlay);

    public static bool CanAsk => HasServices || !string.IsNullOrWhiteSpace(Config?.supportEmail);

    public static bool CanReadPrivacy => HasServices || IsAddress(Config?.privacyPolicyUrl);

    public static bool CanReadTerms => IsAddress(Config?.termsOfServiceUrl);

    public static void Rate()
    {
        if (!HasServices || !OperationsMarketPageProvider.Open()) Open(Config?.urlGooglePlay);
    }

    public static void ReadPrivacy()
    {
        if (HasServices) OperationsPrivacyPolicyProvider.Open();
        else Open(Config?.privacyPolicyUrl);
    }

    public static void ReadTerms() => Open(Config?.termsOfServiceUrl);

    private static bool IsAddress(string? text) => Uri.TryCreate(text, UriKind.Absolute, out Uri? address) && address.Scheme == Uri.UriSchemeHttps;

    private static void Open(string? text)
    {
        if (IsAddress(text)) Device.OpenAddress(new Uri(text!));
    }
}
