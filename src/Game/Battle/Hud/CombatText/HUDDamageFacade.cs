/*
 * Routes each valid combat text either straight to the presenter or through the aggregator, as
 * enableAggregation says. With aggregation on, nothing appears until Tick collects the sums whose
 * window has run out, so Tick must be called regularly. Listening to the bus is switched on and
 * off separately.
 */
namespace HammerHatch.Battle;

/// <summary>Takes combat texts from the bus, adds up those that belong together, and has them shown.</summary>
internal sealed class HUDDamageFacade(HUDManager manager, HUDDamageStyleRepository? styles, bool enableAggregation, float aggregateWindow)
{
    private readonly DamageTextPresenter presenter = new(manager, styles);
    private readonly DamageTextAggregator aggregator = new();
    private readonly List<DamageTextRequest> readyBuffer = new(32);
    /// <summary>
    /// At least 0.01 seconds, even if 0 or less is given.
    /// </summary>
    private readonly float window = MathF.Max(aggregateWindow, 0.01f);
    private bool isListening;

    public void EnableEventListening()
    {
        // A second subscription would show each hit twice, or count it twice in a sum.
        if (isListening) return;
        isListening = true;
        HUDDamageEventBus.DamageApplied += OnDamageApplied;
    }

    public void DisableEventListening()
    {
        if (!isListening) return;
        isListening = false;
        HUDDamageEventBus.DamageApplied -= OnDamageApplied;
    }

    public void HandleRequest(in DamageTextRequest request)
    {
        if (!request.IsValid) return;
        if (enableAggregation) aggregator.Submit(request, Time.UnscaledNow, window);
        else presenter.Present(request);
    }

    /// <summary>Once a frame.</summary>
    public void Tick()
    {
        if (!enableAggregation) return;
        readyBuffer.Clear();
        aggregator.CollectReady(Time.UnscaledNow, readyBuffer);
        // Going through the span by reference spares a copy of each large struct; the list must
        // not change size meanwhile.
        foreach (ref readonly DamageTextRequest request in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(readyBuffer)) presenter.Present(request);
    }

    /// <summary>
    /// Sums still waiting are dropped without being shown, and listening goes on.
    /// </summary>
    public void Clear()
    {
        readyBuffer.Clear();
        aggregator.Clear();
    }

    private void OnDamageApplied(DamageAppliedEvent damage) => HandleRequest(DamageTextRequest.FromEvent(damage));
}
