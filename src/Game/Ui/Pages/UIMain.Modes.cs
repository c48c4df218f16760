using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>Mode pages: the frames of the game's modes. Made once, with their sub-pages, and then only switched.</summary>
public sealed partial class UIMain
{
    private const string ModePrefix = PagePrefix + "mode_";

    private readonly Dictionary<string, SceneObject> modePageDict = new(StringComparer.Ordinal);
    private readonly HashSet<string> modeSubPageKeys = new(StringComparer.Ordinal);

    /// <summary>Makes a mode page, out of sight. Fails without a template; a second call does nothing.</summary>
    public async Task CreateModeUI(string name)
    {
        if (string.IsNullOrEmpty(name)) throw new ArgumentException("Mode UI 名称不能为空", nameof(name));
        if (modePageDict.ContainsKey(name)) return;
        string address = ModePrefix + name;
        Template template = await LoadRequiredPrefabAsync(address);
        if (!this.Exists() || modePageDict.ContainsKey(name)) return;
        modePageDict[name] = template.Instantiate(groupModeInactive, copy => copy.Name = address);
    }

    /// <summary>Makes a sub-page and hands it to its mode page. Fails without the mode page or a template; a second call does nothing.</summary>
    public async Task CreateModeSubPage(string name, string modeName)
    {
        if (string.IsNullOrEmpty(name)) throw new ArgumentException("Mode 子页面名称不能为空", nameof(name));
        if (!modePageDict.TryGetValue(modeName, out SceneObject? modePage)) throw new InvalidOperationException("Mode UI 尚未创建: " + modeName);
        UIMode mode = modePage.Get<UIMode>() ?? throw new InvalidOperationException("Mode UI 缺少 UIMode 组件: " + modeName);
        string address = ModePrefix + modeName + "_" + name, key = modeName + "/" + name;
        if (modeSubPageKeys.Contains(key)) return;
        SceneObject place = modePage.At("inactive") ?? throw new InvalidOperationException("Mode UI 缺少 inactive 节点: " + modeName);
        Template template = await LoadRequiredPrefabAsync(address);
        if (!place.Exists() || modeSubPageKeys.Contains(key)) return;
        mode.RegisterSubPage(template.Instantiate(place, copy => copy.Name = address));
        modeSubPageKeys.Add(key);
    }

    public UIMode? CurrentMode { get; private set; }

    /// <summary>Makes a mode page the active one, anew if it is that already. An empty name leaves none.</summary>
    public void OnModeUI(string? modeName)
    {
        UIMode? next = null;
        if (!string.IsNullOrEmpty(modeName))
        {
            if ((groupMode?.At(ModePrefix + modeName) ?? groupModeInactive?.At(ModePrefix + modeName)) is not { } page)
            {
                GLog.LogError("=== UIMain: 找不到Mode页面 mode=" + modeName + " ===");
                return;
            }
            next = page.Get<UIMode>();
            if (next == null)
            {
                GLog.LogError("=== UIMain: Mode页面缺少UIMode mode=" + modeName + " ===");
                return;
            }
        }

        for (int i = groupMode!.Children.Count - 1; i >= 0; i--)
        {
            // The blocker that swallows touches lives here too and is no page.
            SceneObject page = groupMode.Children[i];
            if (page.Name == UIInputBlocker.BlockerName) continue;
            if (page.Get<UIMode>() is { } mode) mode.Deactivate();
            else GLog.LogError("=== UIMain: Mode页面缺少UIMode page=" + page.Name + " ===");
            page.SetParent(groupModeInactive, keepWorld: true);
        }
        CurrentMode = next;
        if (next != null)
        {
            next.Activate();
            next.Object.SetParent(groupMode, keepWorld: true);
        }
        UIScreen.Refresh();
    }
}
