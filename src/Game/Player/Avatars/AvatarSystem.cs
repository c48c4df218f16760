/*
 * Keeps the names of owned avatars and frames in a saved record, each name once. Init first brings
 * the record into line with the tables and the campaign, then listens for cleared levels, which
 * may bring further frames. The tables must be up before Init runs.
 */
using HammerHatch.Guide;

namespace HammerHatch.Player;

/// <summary>Knows which avatars and frames are the player's. Avatars are free; frames come with levels of the campaign.</summary>
public sealed class AvatarSystem : GameSystem<AvatarSystem>
{
    private const string ModuleKey = "Avatar";

    internal static readonly GameRecord<UserAvatar> Saved = new(ModuleKey);

    public static UserAvatar userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public void Init()
    {
        List<string> unlocked = userdata.listUnlockedAvatar ??= [];
        // A missing table counts as knowing no name, so every saved avatar would be dropped here.
        // Frame names are not sifted in this way.
        unlocked.RemoveAll(static name => name == null || AllAvatar.dictData?.ContainsKey(name) != true);
        foreach (AvatarData avatar in AllAvatar.GetAvatarList()) UnlockAvatar(avatar.avatarName);
        // Covers levels won before this call; the listener below hears only of later ones.
        UnlockEarnedFrames();
        Listen<ActionArgs>(EventNameAction.EVENT_ON_ACTION, OnAction);
    }

    public void UnlockAvatar(string avatarName) => Add(userdata.listUnlockedAvatar ??= [], avatarName);

    public bool IsAvatarUnlocked(string? avatarName) => avatarName != null && userdata.listUnlockedAvatar?.Contains(avatarName) == true;

    public void UnlockAvatarFrame(string avatarFrameName) => Add(userdata.listUnlockedAvatarFrame ??= [], avatarFrameName);

    public bool IsAvatarFrameUnlocked(string? avatarFrameName) => avatarFrameName != null && userdata.listUnlockedAvatarFrame?.Contains(avatarFrameName) == true;

    private static void Add(List<string> names, string name)
    {
        if (!names.Contains(name)) names.Add(name);
    }

    private void OnAction(ActionArgs? args)
    {
        // The action serves only as a signal: which level was cleared is not read, and all frames
        // are checked again. Names already owned are skipped by Add, so repeats change nothing.
        if (args?.actionName == CampaignProgress.LevelClearedAction) UnlockEarnedFrames();
    }

    /// <summary>Gives the frames of all levels that are won; the action that tells of a victory saves them too.</summary>
    private void UnlockEarnedFrames()
    {
        foreach (AvatarFrameData frame in AllAvatarFrame.dictData?.Values ?? Enumerable.Empty<AvatarFrameData>())
        {
            // Frames are only ever added here; a level that is not won takes nothing away.
            if (CampaignProgress.Current.HasWon(frame.unlockChapterID, frame.unlockLevelID))
                UnlockAvatarFrame(frame.avatarFrameName);
        }
    }
}
