namespace HammerHatch.Ui;

/// <summary>How a header state joins those below it.</summary>
public enum HeaderShowMode
{
    Replace = 0,
    OverlayInherit = 1,
    OverlayOverride = 2,
}
