namespace HammerHatch.Ui;

/// <summary>How a page's header content combines with that of the pages below it.</summary>
public enum HeaderShowMode
{
    Replace = 0,

    /// <summary>Its own content, but the items of the page below where it names none.</summary>
    OverlayInherit = 1,
    OverlayOverride = 2,
}

public enum HeaderVariantType
{
    Default = 0,
}

/// <summary>What a page wants the header to show.</summary>
public sealed class HeaderPolicy
{
    public HeaderVariantType headerVariant;
    public HeaderShowMode showMode;
    public int priority;
    public bool showHeader = true;
    public bool isShowProfile;

    /// <summary>Items whose counters show; null when the page names none.</summary>
    public List<string>? visibleItems;

    public HeaderPolicy Clone()
    {
        var copy = (HeaderPolicy)MemberwiseClone();
        copy.visibleItems = visibleItems == null ? null : [.. visibleItems];
        return copy;
    }
}

/// <summary>What the header shows for one page.</summary>
public sealed class HeaderState
{
    public string pageId = "";
    public HeaderVariantType headerVariant;
    public bool isHeaderVisible = true;
    public HeaderShowMode showMode;
    public int priority;
    public bool isShowProfile;

    /// <summary>Items whose counters show; null when the page names none.</summary>
    public List<string>? visibleItems;

    public HeaderState Clone()
    {
        var copy = (HeaderState)MemberwiseClone();
        copy.visibleItems = visibleItems == null ? null : [.. visibleItems];
        return copy;
    }
}
