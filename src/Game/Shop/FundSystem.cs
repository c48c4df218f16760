namespace HammerHatch.Shop;

/// <summary>The road fund. It is not there yet.</summary>
public sealed partial class FundSystem : Singleton<FundSystem>
{
    public void Init()
    {
    }
}
