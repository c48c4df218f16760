namespace HammerHatch.Guide;

/// <summary>
/// Makes a button something that tutorials can point at, under an id. Lists give and take ids with every refresh, so both cost next
/// to nothing.
/// </summary>
public sealed class TutorialButtonTarget : Component
{
    private static readonly Dictionary<string, List<TutorialButtonTarget>> targets = new(StringComparer.Ordinal);
    private string id = "", registeredId = "";

    /// <summary>Raised with an id whose buttons came or went.</summary>
    public static event Action<string>? AvailabilityChanged;

    /// <summary>"" for none.</summary>
    public string buttonId
    {
        get => id;
        init => id = value.Trim();
    }

    /// <summary>The button itself, on this object or below it.</summary>
    public Button? Button => Object.Find<Button>();

    /// <summary>Gives the button an id; an empty one takes it away.</summary>
    public void SetButtonId(string? newId)
    {
        newId = newId?.Trim() ?? "";
        if (newId.Length == 0)
        {
            ClearButtonId();
            return;
        }
        if (newId == id && Enabled) return;
        Unregister();
        id = newId;
        Enabled = true;
        if (IsActiveAndEnabled) Register();
    }

    public void ClearButtonId()
    {
        Unregister();
        id = "";
        Enabled = false;
    }

    /// <summary>The newest button of an id that shows and reacts, or null.</summary>
    public static TutorialButtonTarget? Find(string? wanted)
    {
        if (string.IsNullOrEmpty(wanted) || !targets.TryGetValue(wanted, out List<TutorialButtonTarget>? list)) return null;
        for (int i = list.Count - 1; i >= 0; i--)
            if (list[i].Exists() && list[i].IsActiveAndEnabled && list[i].Button is { CanInteract: true }) return list[i];
        return null;
    }

    public static void ResetRuntimeState()
    {
        targets.Clear();
        AvailabilityChanged = null;
    }

    protected override void OnEnable() => Register();

    protected override void OnDisable() => Unregister();

    private void Register()
    {
        if (id.Length == 0 || registeredId == id) return;
        registeredId = id;
        if (!targets.TryGetValue(id, out List<TutorialButtonTarget>? list)) targets[id] = list = [];
        list.Add(this);
        AvailabilityChanged?.Invoke(id);
    }

    private void Unregister()
    {
        if (registeredId.Length == 0) return;
        string old = registeredId;
        registeredId = "";
        if (targets.TryGetValue(old, out List<TutorialButtonTarget>? list)) list.Remove(this);
        AvailabilityChanged?.Invoke(old);
    }
}
