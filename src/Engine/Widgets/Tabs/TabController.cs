using Engine.Objects;

namespace Engine.Widgets.Tabs;

/// <summary>Keeps one tab of a group open, for tabs that lie over each other like cards. For a plain row there is <see cref="TabBar"/>.</summary>
public sealed class TabController : Component
{
    public IReadOnlyList<TabButton> Tabs { get; init; } = [];
    public TabButton? DefaultTab { get; init; }
    public TabButton? Current { get; private set; }

    public void Select(TabButton tab)
    {
        if (tab == Current)
            return;

        Current?.SetInactive();
        Current = tab;
        tab.Owner.ChildIndex = int.MaxValue;
        tab.SetActive();
    }

    protected override void WhenCreated()
    {
        foreach (var tab in Tabs)
            tab.Initialize(this);
    }

    protected override void WhenStarted()
    {
        if (DefaultTab != null && Tabs.Contains(DefaultTab))
            Select(DefaultTab);
        else if (Tabs.Count > 0)
            Select(Tabs[0]);
    }
}
