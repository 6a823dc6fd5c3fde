using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Texts;
using Game.Session;

namespace Client.Views.World;

/// <summary>Today's date in the world.</summary>
public sealed partial class GameDateView : Component, IGameDateSubscriber, ITranslated
{
    [Service] private IGameDateObserver _date;

    public required Label Text { get; set; }

    public void Invoke(string date) => Text.Text = date;

    public void Translate(ITermTables terms)
    {
        // A new listener gets the date at once, in the new language.
        if (IsActive)
            _date.RegisterListener(this);
    }

    protected override void WhenEnabled() => _date.RegisterListener(this);

    protected override void WhenDisabled() => _date.UnregisterListener(this);
}
