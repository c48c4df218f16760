namespace HammerHatch.Sdk;

// The SDK's own panel.
public static partial class KVDText
{
    public const string PanelMainKey = "pop"; // INFO key that lets the viewer run an item of the main list
    public const string PanelMode = "panel"; // mode of simulated levels
    public const string PanelNode = "test"; // test node of the advertisement page
    public const string PanelCheck = "check"; // both texts of 0x609
    public const string PatternField = "-"; // between the numbers of a segment
    public const string PatternSegment = ";"; // between segments
    public const string NativePush = "native_push"; // what the native part says of pushes
}
