namespace HammerHatch.Shop;

/// <summary>Offers for a while. There are none yet.</summary>
public sealed partial class PromoSystem : Singleton<PromoSystem>
{
    public void Init()
    {
    }

    /// <summary>Opens and ends offers when the player comes home.</summary>
    public void RefreshForLobby()
    {
    }
}
