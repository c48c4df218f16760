using HammerHatch.Assets;

namespace HammerHatch.Ui;

/// <summary>Fetches an effect once, so that it is there when it is needed.</summary>
public sealed class EffectHolder : Component
{
    private bool isLoading;

    public required string Address { get; init; }

    protected override void OnEnable()
    {
        if (!isLoading) Load().Forget();
        isLoading = true;
    }

    private async Task Load()
    {
        if (await GameAsset.GetPrefabAsync(Address) is { } template && this.Exists()) template.Instantiate(Object);
    }
}
