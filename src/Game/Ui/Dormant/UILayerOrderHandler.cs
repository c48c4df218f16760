namespace HammerHatch.Ui;

/// <summary>Holds the canvases of its object at their orders: whatever changed them meanwhile is undone each time it is shown.</summary>
public sealed class UILayerOrderHandler : Component
{
    private readonly List<UILayerOrderBinding> bindings = [];

    public List<UILayerOrderBinding> Bindings => bindings;

    /// <summary>Takes over the canvases on its object and below as they stand now, the lowest first.</summary>
    public void RebuildFromChildCanvases()
    {
        bindings.Clear();
        bindings.AddRange(Object.FindAll<Canvas>().Select(canvas => new UILayerOrderBinding(canvas, canvas.SortingOrder, canvas.OverrideSorting))
            .OrderBy(binding => binding.TargetOrder));
        Apply();
    }

    /// <summary>Lets each binding without an order take that of its canvas.</summary>
    public void EnsureBindingTargetOrders()
    {
        foreach (UILayerOrderBinding binding in bindings) binding.EnsureTargetOrder();
    }

    public void Apply()
    {
        EnsureBindingTargetOrders();
        foreach (UILayerOrderBinding binding in bindings) binding.Apply();
    }

    public void SetBindings(IEnumerable<UILayerOrderBinding> wanted)
    {
        UILayerOrderBinding[] copy = [.. wanted];
        bindings.Clear();
        bindings.AddRange(copy);
        Apply();
    }

    public bool TryGetBinding(Canvas canvas, out UILayerOrderBinding? binding)
    {
        binding = bindings.Find(candidate => candidate.Canvas == canvas);
        return binding != null;
    }

    protected override void OnCreate() => Apply();

    protected override void OnEnable() => Apply();

    /// <summary>One canvas with the order that it must have.</summary>
    public sealed class UILayerOrderBinding(Canvas? canvas = null, int targetOrder = 0, bool overrideSorting = true)
    {
        public Canvas? Canvas => canvas;

        /// <summary>0 until it is known.</summary>
        public int TargetOrder => targetOrder;

        public int SortingOrder => targetOrder;

        /// <summary>Whether the canvas leaves the order of the one around it.</summary>
        public bool OverrideSorting => overrideSorting;

        public void EnsureTargetOrder()
        {
            if (targetOrder == 0 && canvas.Exists()) targetOrder = canvas.SortingOrder;
        }

        public bool MatchesCurrentCanvas() =>
            canvas.Exists() && canvas.OverrideSorting == overrideSorting && canvas.SortingOrder == targetOrder;

        public void Apply()
        {
            if (!canvas.Exists()) return;
            canvas.OverrideSorting = overrideSorting;
            canvas.SortingOrder = targetOrder;
        }
    }
}
