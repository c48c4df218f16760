namespace HammerHatch.Plunder;

/// <summary>Fights over other players' lunch. There are none yet.</summary>
public sealed partial class PlunderSystem : Singleton<PlunderSystem>
{
    public void Init()
    {
    }
}
