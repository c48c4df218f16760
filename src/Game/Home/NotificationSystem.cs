namespace HammerHatch.Home;

/// <summary>Reminds the player outside the game. It sends nothing yet.</summary>
public sealed partial class NotificationSystem : Singleton<NotificationSystem>
{
    public void Init()
    {
    }
}
