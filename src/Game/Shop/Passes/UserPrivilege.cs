namespace HammerHatch.Shop;

/// <summary>A pass that was bought. The member names are the names in the save file.</summary>
public sealed class UserPrivilegeData
{
    /// <summary>Its gifts were collected.</summary>
    public bool claimed { get; set; }
}

/// <summary>The player's passes. The member names are the names in the save file.</summary>
public sealed class UserPrivilege
{
    public Dictionary<string, UserPrivilegeData?>? dictPrivilege { get; set; } = new(StringComparer.Ordinal);

    /// <summary>Lets all gifts be collected again. Nothing calls it: they come back with a new purchase only.</summary>
    public void OnResetDaily()
    {
        foreach (UserPrivilegeData? pass in dictPrivilege?.Values.ToArray() ?? [])
            if (pass != null) pass.claimed = false;
    }
}
