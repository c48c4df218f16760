namespace HammerHatch.Core;

/// <summary>Marks a field that holds the key of a text. For tools only.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LocalizationKeyAttribute : Attribute
{
    /// <summary>Offer only the keys of the module that owns the field.</summary>
    public bool OwnerModuleOnly { get; set; }

    /// <summary>Name of a boolean member beside the field that also offers the common keys.</summary>
    public string? IncludeCommonModulesMember { get; set; }

    /// <summary>Name of a boolean member beside the field that also offers the keys of other modules.</summary>
    public string? IncludeCustomModulesMember { get; set; }
}
