namespace HammerHatch.Sdk;

// Nodes that the SDK itself asks for.
public static partial class KVDText
{
    public const string NodeLoad = "ad_load";
    public const string NodeReview = "ru_review"; // RuStore builds
    public const string NodePopList = "ops_pop"; // list node of the main screen
    public const string NodePopMain = "ops_pop_main"; // its single node
    public const string NodeStart = "ops_start"; // activated at the first trusted time
    public const string NodeStartClick = "ops_start_click"; // the same, clicked
}
