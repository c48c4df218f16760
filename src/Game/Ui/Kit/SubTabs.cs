using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>What one tab says.</summary>
/// <param name="Name">Its object is called "tab_" and this.</param>
/// <param name="Text">Null for the icon alone.</param>
/// <param name="Icon">A drawing, or "" for the text alone.</param>
/// <param name="Set">Colours of the icon.</param>
public readonly record struct SubTab(string Name, Words? Text = null, string Icon = "", string Set = "");

/// <summary>The tabs over a card, of which one is chosen. The card begins 8 pixels above their foot.</summary>
public sealed class SubTabs : Component
{
    public const float Height = 96, Gap = 8;

    private Tab[] tabs = [];

    /// <summary>The chosen one, from the left; -1 before the first choice.</summary>
    public int Chosen => Array.FindIndex(tabs, static tab => tab.Selected.Active);

    public int Count => tabs.Length;

    /// <summary>Shows a tab as the chosen one and calls nobody.</summary>
    public void Choose(int index)
    {
        for (int i = 0; i < tabs.Length; i++) tabs[i].Selected.Active = i == index;
    }

    public Button ButtonOf(int index) => tabs[index].Button;

    /// <summary>The mark on a tab, for whoever lights it.</summary>
    public SceneObject DotOf(int index) => tabs[index].Dot;

    /// <summary>Tells that something waits behind a tab.</summary>
    public void SetDot(int index, bool visible) => tabs[index].Dot.Active = visible;

    /// <summary>Hangs a lock on a tab. With a reason it cannot be chosen and tells the reason; without one its page shows what is missing.</summary>
    public void SetLocked(int index, bool locked, Words? reason = null)
    {
        Tab tab = tabs[index];
        tab.Lock.Active = locked;
        tab.Icon.Color = KitColors.White.WithAlpha(locked ? 0.5f : 1);
        tab.Button.SetUsable(!locked || reason == null, reason);
    }

    /// <summary>Lets a tab ask its page instead of choosing itself: the page binds it, and says what is chosen.</summary>
    internal FooterSubTab AskOwner(int index) => tabs[index].Button.Object.Add(new FooterSubTab { selected = tabs[index].Selected, textLabel = tabs[index].Word });

    internal void Build(float width, Action<int>? chosen, SubTab[] looks)
    {
        float each = (width - Gap * (looks.Length - 1)) / looks.Length;
        tabs = [.. looks.Select((look, i) => new Tab(Object, look, i * (each + Gap), each))];
        for (int i = 0; i < tabs.Length && chosen != null; i++)
        {
            int index = i;
            tabs[i].Button.Clicked += () =>
            {
                Choose(index);
                chosen(index);
            };
        }
    }

    private sealed class Tab
    {
        public Tab(SceneObject parent, SubTab look, float x, float width)
        {
            SceneObject tab = parent.Box("tab_" + look.Name, x, 0, width, Height), plain = tab.Plate("plain", "subtab_plain", 0, Gap, width, Height - Gap).Object;
            Selected = tab.Plate("selected", "subtab_selected", 0, 0, width, Height).Object;
            Icon = tab.Icon("icon", look.Icon, width / 2, 52, 58, look.Set);
            Word = tab.Title("text", look.Text ?? Words.Plain(), width / 2, 53, width - 32, 30, line: KitColors.LinePrimary);
            Word.Shadow = default;
            Lock = tab.Lock(0, 0, 44).Object;
            Icon.Object.AddChild(Lock);
            Lock.Rect.AnchorMin = Lock.Rect.AnchorMax = new Vector2(0.5f);
            Lock.Rect.AnchoredPosition = default;
            Dot = tab.RedDot(width - 16, 16, 40).Object;
            Selected.Active = Lock.Active = Dot.Active = false;
            if (look is { Text: not null, Icon.Length: > 0 }) tab.Add(new IconWord { Icon = Icon, Word = Word, Gap = 8, Margin = 12 });
            Button = tab.MakeButton(ButtonKit.TabSound);
            Selected.Add(new SubTabMark { Plain = plain, Word = Word });
        }

        public Button Button { get; }

        public Image Icon { get; }

        public Label Word { get; }

        /// <summary>Its face while it is chosen; whether it is active says whether the tab is.</summary>
        public SceneObject Selected { get; }

        public SceneObject Lock { get; }

        public SceneObject Dot { get; }
    }

    /// <summary>Gives a tab the colours of the chosen one while it shows, whoever chooses.</summary>
    private sealed class SubTabMark : Component
    {
        public required SceneObject Plain { get; init; }

        public required Label Word { get; init; }

        protected override void OnEnable() => Show(true);

        protected override void OnDisable() => Show(false);

        private void Show(bool chosen)
        {
            Plain.Active = !chosen;
            Word.Color = chosen ? KitColors.Soft : KitColors.White;
            Word.Outline = chosen ? Rgba.White.WithAlpha(0) : KitColors.LinePrimary;
        }
    }
}
