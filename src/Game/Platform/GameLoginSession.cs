namespace HammerHatch.Platform;

/// <summary>Who plays, once that is known.</summary>
public sealed record GameLoginResult(string PlayerId, bool IsNewUser, string LoginMethod);

public static class GameLoginSession
{
    private const string GuestMethod = "guest", LoginAction = "action_login";

    /// <summary>None before the login.</summary>
    public static GameLoginResult? Current { get; private set; }

    /// <summary>Logs the player in as the owner of the save on this device.</summary>
    /// <exception cref="InvalidOperationException">No save is loaded.</exception>
    public static GameLoginResult CompleteGuestLogin()
    {
        if (GameData.userData?.userAccount is not { } account) throw new InvalidOperationException("用户数据尚未初始化，无法完成登录");
        Current = new GameLoginResult(account.EnsurePlayerId(), GameData.IsNewUser, GuestMethod);
        ActionControl.OnTriggerAction(LoginAction);
        return Current;
    }

    public static void ResetRuntimeState() => Current = null;
}
