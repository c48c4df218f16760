using HammerHatch.Guide;

namespace HammerHatch.Growth;

/// <summary>
/// The hero's practice: the only one who changes its record. Know-how arrives as an item and turns into experience the moment it is
/// gained. Main thread only. The other files hold what can be asked, and the rewards.
/// </summary>
public partial class GrowSystem : GameSystem<GrowSystem>
{
    public const string FeatureName = "grow", UserDataKey = "Grow";
    public const string ExperienceItemName = "item_generic_xp", CharacterExperienceItemName = ExperienceItemName;
    public const string ActionGrowUpdate = "action_grow_update";

    private const string RedDotKey = "red_dot_grow_growth";

    internal static readonly GameRecord<UserGrow> Saved = new(UserDataKey, static record => shouldSaveMigratedUserData = record.EnsureValid());

    private static bool shouldSaveMigratedUserData;

    /// <summary>Using the item changes its count, which is heard here again.</summary>
    private bool isConsumingExperienceItem;

    private int deferredSaveDepth;

    public static UserGrow userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserGrow? value) => Saved.Set(value);

    public async Task Init()
    {
        shouldSaveMigratedUserData |= userdata.EnsureValid();
        if (shouldSaveMigratedUserData && GameSaver.TryGetInstance(out GameSaver? saver))
        {
            shouldSaveMigratedUserData = false;
            await saver.SaveNowAsync(ActionGrowUpdate);
        }
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        ConsumeOwnedExperience();
        Mark(RedDotKey, ShouldShowGrowRedDot);
    }

    public void AddExperience(int amount)
    {
        if (amount <= 0) return;
        GrowRules.AddExperience(userdata, amount);
        NotifyChangedAndSave();
    }

    /// <summary>Turns know-how into experience, at most as much as there is; false where there is none.</summary>
    public bool ConsumeExperienceItem(int requestedAmount)
    {
        if (requestedAmount <= 0 || isConsumingExperienceItem || !ItemSystem.TryGetInstance(out ItemSystem? items)) return false;
        int amount = Math.Min(requestedAmount, items.GetItemNum(ExperienceItemName));
        if (amount <= 0) return false;
        bool isConsumed = false;
        isConsumingExperienceItem = true;
        try { items.UseItem(ExperienceItemName, amount, () => isConsumed = true); }
        finally { isConsumingExperienceItem = false; }
        if (isConsumed) AddExperience(amount);
        return isConsumed;
    }

    public bool ConsumeOwnedExperience() => ItemSystem.TryGetInstance(out ItemSystem? items) && ConsumeExperienceItem(items.GetItemNum(ExperienceItemName));

    /// <summary>
    /// Until the answer is disposed, a change does not save by itself. Whoever asks for this saves; nobody has to, since a save holds whole
    /// frames.
    /// </summary>
    public IDisposable DeferCharacterSave()
    {
        deferredSaveDepth++;
        return new DeferredSaveScope(this);
    }

    public void EndDeferredSave() => deferredSaveDepth = Math.Max(0, deferredSaveDepth - 1);

    /// <summary>Notes where the hero stands before a gain.</summary>
    public GrowCharacterExperienceChange CaptureExperienceChange(int gainedExperience)
    {
        UserGrow record = userdata;
        return new GrowCharacterExperienceChange
        {
            turn = record.growTurn,
            previousLevel = record.growLevel,
            previousExperience = record.growExperience,
            currentLevel = record.growLevel,
            currentExperience = record.growExperience,
            gainedExperience = Math.Max(0, gainedExperience),
        };
    }

    /// <summary>Notes where he stands after it.</summary>
    public void CompleteExperienceChange(GrowCharacterExperienceChange? change)
    {
        if (change == null) return;
        UserGrow record = userdata;
        change.currentLevel = record.growLevel;
        change.currentExperience = record.growExperience;
    }

    private void OnItemChanged(ItemChangeArgs? change)
    {
        if (change is { itemName: ExperienceItemName, changeValue: > 0 }) ConsumeExperienceItem(change.changeValue);
    }

    private void NotifyChangedAndSave()
    {
        EventManager.TriggerEvent(EventNameGrow.EVENT_GROW_CHANGED, new GrowChangedArgs());
        ActionControl.OnTriggerAction(ActionGrowUpdate);
        if (deferredSaveDepth < 1 && GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync(ActionGrowUpdate).Forget();
    }

    private sealed class DeferredSaveScope(GrowSystem owner) : IDisposable
    {
        private GrowSystem? owner = owner;

        public void Dispose()
        {
            if (owner.Exists()) owner.EndDeferredSave();
            owner = null;
        }
    }
}
