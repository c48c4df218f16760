/*
 * Keeps the header bar in step with the header events: which counters exist, which are visible and
 * in what order, what they show, and whether the power display and the bar itself are seen.
 * OnStart subscribes and then asks for a rebuild. Build, visibility and number events all lead to
 * CreateHubItemIfNeeded, which loads a template once and fills the dictionaries that the other
 * handlers read. Because loading is asynchronous, the wanted state is stored first and read again
 * when a load ends. Numbers that come too early wait in dictPendingNumberArgs.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>
/// The bar at the top of the screen. It does what <see cref="HeaderControl"/> announces: counters are made once, each from its own
/// template, and afterwards only moved between the visible and the hidden group.
/// </summary>
public sealed class UIHeader : Component
{
    public const string ProfilePrefabName = "header_hub_power";
    public const string HubPrefix = "header_hub_";

    private readonly Listeners listeners = new();
    /// <summary>
    /// Holds each counter that was made; dictHubViews has only those whose object carries a
    /// HeaderViewHub.
    /// </summary>
    private readonly Dictionary<string, SceneObject> dictHubItems = new(StringComparer.Ordinal);
    private readonly Dictionary<string, HeaderViewHub> dictHubViews = new(StringComparer.Ordinal);
    /// <summary>
    /// Names whose creation is under way, so that a second request does not make a second counter.
    /// </summary>
    private readonly HashSet<string> setLoadingHubItems = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Template> dictHubPrefabs = new(StringComparer.Ordinal);
    private readonly Dictionary<string, UIHeaderNumberArgs> dictPendingNumberArgs = new(StringComparer.Ordinal);
    /// <summary>
    /// The set answers whether a counter is visible, the list gives the order; they hold the same
    /// names and change together. Null in both means that no counter is visible.
    /// </summary>
    private HashSet<string>? currentVisibleItems;
    private List<string>? currentVisibleItemOrder;
    private Template? profilePrefab;
    private SceneObject? profileItem;
    private bool isLoadingProfile, shouldShowProfile, isWanted = true;

    /// <summary>Holds the visible counters in their order.</summary>
    public required SceneObject groupHubItem { get; init; }

    /// <summary>Holds the others, out of sight.</summary>
    public SceneObject? groupInactiveHub { get; init; }

    /// <summary>Holds the player's power.</summary>
    public SceneObject? groupProfile { get; init; }

    protected override void OnCreate()
    {
        groupHubItem.ClearChildren();
        if (groupProfile == null) return;
        groupProfile.ClearChildren();
        groupProfile.Active = false;
    }

    protected override void OnStart()
    {
        listeners.Add<UIHeaderBuildHubsArgs>(EventNameHeader.EVENT_HEADER_BUILD_HUBS_UI, OnBuildHeaderHubs);
        listeners.Add<UIHeaderVisibleItemHubArgs>(EventNameHeader.EVENT_HEADER_APPLY_VISIBLE_ITEM_HUB_UI, OnApplyVisibleItemHub);
        listeners.Add<UIHeaderNumberArgs>(EventNameHeader.EVENT_HEADER_REFRESH_NUMBER_UI, OnRefreshNumber);
        listeners.Add<UIHeaderHubSortingOrderArgs>(EventNameHeader.EVENT_HEADER_RAISE_HUB_SORTING_ORDER_UI, OnRaiseHubSortingOrder);
        listeners.Add<UIHeaderArgs>(EventNameHeader.EVENT_HEADER_SHOW_UI, OnShowHeader);
        listeners.Add<UIHeaderArgs>(EventNameHeader.EVENT_HEADER_HIDE_UI, OnHideHeader);
        UIScreen.Changed += Follow;
        // Comes after the subscriptions, so that whatever it announces finds its listeners in
        // place.
        HeaderControl.RebuildAllHeaderHubItems();
    }

    protected override void OnDestroy()
    {
        UIScreen.Changed -= Follow;
        listeners.End();
    }

    public void OnShowHeader(UIHeaderArgs? args) => Show(true);

    public void OnHideHeader(UIHeaderArgs? args) => Show(false);

    public void OnBuildHeaderHubs(UIHeaderBuildHubsArgs? args)
    {
        foreach (string itemName in args?.itemNames ?? []) CreateHubItemIfNeeded(itemName).Forget();
    }

    public void OnApplyVisibleItemHub(UIHeaderVisibleItemHubArgs? args)
    {
        // Missing arguments hide the power display and, in the next step, count as an empty choice
        // of counters.
        ApplyProfileVisibility(args is { isShowProfile: true });
        if (args?.itemNames == null) (currentVisibleItems, currentVisibleItemOrder) = (null, null);
        else
        {
            currentVisibleItems = new(StringComparer.Ordinal);
            currentVisibleItemOrder = [];
            // Empty names and repeats drop out, and the first place counts: "a", "b", "a" becomes
            // "a", "b".
            foreach (string itemName in args.itemNames)
                if (!string.IsNullOrEmpty(itemName) && currentVisibleItems.Add(itemName)) currentVisibleItemOrder.Add(itemName);
            foreach (string itemName in currentVisibleItemOrder) CreateHubItemIfNeeded(itemName).Forget();
        }
        // Every counter is put in its group before the sorting, since a sibling index only has
        // meaning within the right parent. Counters that are still loading find their group when
        // they are made.
        foreach ((string itemName, SceneObject hub) in dictHubItems) Place(itemName, hub);
        ReorderVisibleHubs();
    }

    public void OnRefreshNumber(UIHeaderNumberArgs? args)
    {
        // An order index of int.MaxValue is taken as "no counter for this id", and the number is
        // dropped.
        if (string.IsNullOrEmpty(args?.numberId) || HeaderControl.GetHubOrderIndex(args.numberId) == int.MaxValue) return;
        if (dictHubViews.TryGetValue(args.numberId, out HeaderViewHub? hub))
        {
            // A counter whose object is gone is left alone and not made anew.
            if (hub.Exists()) ApplyNumberToHub(hub, args);
            return;
        }
        // Keeps a copy, so that later changes to the sender's object do not reach the waiting
        // number. A newer number for the same id replaces an older one.
        dictPendingNumberArgs[args.numberId] = args.Clone();
        CreateHubItemIfNeeded(args.numberId).Forget();
    }

    public void OnRaiseHubSortingOrder(UIHeaderHubSortingOrderArgs? args)
    {
        if (args != null && dictHubViews.TryGetValue(args.itemName, out HeaderViewHub? hub) && hub.Exists()) hub.RaiseSortingOrderTemporarily();
    }

    private void Show(bool wanted)
    {
        isWanted = wanted;
        Follow();
    }

    /// <summary>Pages and popups that come and go announce the bar anew; in a mode without one it stays away all the same.</summary>
    private void Follow() => Object.Active = isWanted && UIScreen.HasBars;

    private async Task CreateHubItemIfNeeded(string itemName)
    {
        // Add both tests and marks the name, before the first await, so two calls in a row cannot
        // both go on. The finally block frees the name again, which lets a later request retry
        // after a failed load; a pending number stays until then.
        if (string.IsNullOrEmpty(itemName) || dictHubItems.ContainsKey(itemName) || !setLoadingHubItems.Add(itemName)) return;
        try
        {
            string address = HubPrefix + itemName;
            if (!dictHubPrefabs.TryGetValue(address, out Template? template))
            {
                template = await GameAsset.GetPrefabAsync(address);
                // The bar may have been destroyed while the template was loading.
                if (!this.Exists()) return;
                if (template == null)
                {
                    Log.Error("UIHeader: cannot create hub because prefab [" + address + "] failed to load.");
                    return;
                }
                dictHubPrefabs[address] = template;
            }
            // The parent is chosen after the load, so a change of visibility in the meantime is
            // respected.
            SceneObject hub = template.Instantiate(ParentOf(itemName), copy => copy.Name = address);
            dictHubItems[itemName] = hub;
            if (hub.Get<HeaderViewHub>() is { } view)
            {
                dictHubViews[itemName] = view;
                // Init comes before the waiting number, because it sets the display to 0; a
                // waiting count without its own start then begins there.
                view.Init(itemName, 0);
                if (dictPendingNumberArgs.Remove(itemName, out UIHeaderNumberArgs? number)) ApplyNumberToHub(view, number);
            }
            // Loads can end in any order, so each visible newcomer calls for a new sorting.
            if (currentVisibleItems?.Contains(itemName) == true) ReorderVisibleHubs();
        }
        finally { setLoadingHubItems.Remove(itemName); }
    }

    /// <summary>Hidden counters jump to their value: nobody would see them count.</summary>
    private void ApplyNumberToHub(HeaderViewHub hub, UIHeaderNumberArgs args) => hub.RefreshNum(args.targetValue,
        args.isPlayAnimation && hub.Object.Parent == groupHubItem, args.hasStartValue, args.startValue, args.animationDuration, args.animationDelay);

    private SceneObject ParentOf(string itemName) => currentVisibleItems?.Contains(itemName) == true ? groupHubItem : groupInactiveHub ?? groupHubItem;

    private void Place(string itemName, SceneObject hub)
    {
        SceneObject parent = ParentOf(itemName);
        if (hub.Exists() && hub.Parent != parent) hub.SetParent(parent);
    }

    /// <summary>
    /// Gives the visible counters the indices 0, 1, 2 and so on, skipping those not made yet. For
    /// "a", "b", "c" with "b" still loading, "a" gets 0 and "c" gets 1; once "b" is there, it takes
    /// 1 and "c" moves to 2.
    /// </summary>
    private void ReorderVisibleHubs()
    {
        int index = 0;
        foreach (string itemName in currentVisibleItemOrder ?? [])
            if (dictHubItems.TryGetValue(itemName, out SceneObject? hub) && hub.Exists())
            {
                if (hub.SiblingIndex != index) hub.SiblingIndex = index;
                index++;
            }
    }

    private void ApplyProfileVisibility(bool show)
    {
        // Stored before anything else, because a load that is under way reads it when it ends.
        shouldShowProfile = show;
        if (groupProfile == null) return;
        if (show && profileItem == null)
        {
            // The group stays as it is until the load ends, and is switched on there together with
            // the new display.
            CreateProfileIfNeeded(groupProfile).Forget();
            return;
        }
        if (profileItem != null) profileItem.Active = show;
        groupProfile.Active = show;
    }

    private async Task CreateProfileIfNeeded(SceneObject group)
    {
        // A second call need not wait: the running load looks at shouldShowProfile itself.
        if (isLoadingProfile) return;
        isLoadingProfile = true;
        try
        {
            profilePrefab ??= await GameAsset.GetPrefabAsync(ProfilePrefabName);
            // If the display was hidden during the load, nothing is made, but the template is kept
            // and the next showing needs no load.
            if (!this.Exists() || !shouldShowProfile || profilePrefab == null) return;
            profileItem = profilePrefab.Instantiate(group, copy => copy.Name = ProfilePrefabName);
            group.Active = true;
        }
        finally { isLoadingProfile = false; }
    }
}
