using Client.Hud;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Game.ComputerPlayers;

namespace Client.Screens.War;

/// <summary>The weak countries around the one that the player is about to attack, and the button that takes all of them with it.</summary>
public sealed class TakeAlong : Row
{
    private const int MostNames = 2;

    private readonly Label _text = new() { Style = Text.Body with { Colour = Theme.Pale }, Grow = 1, Lines = 2, Align = TextAlign.End };

    /// <summary>A click that was meant for some shall not take others.</summary>
    private readonly TimeToRead _timeToRead = new();

    private WorldSources _world = null!;

    public TakeAlong()
    {
        (Gap, Along, Height, Active) = (14, Alignment.Centre, 48, false);
        Children = [_text, Button];
        Button.Add(_timeToRead);
    }

    public Button Button { get; } = new() { Look = ButtonLook.Second with { Height = 36 } };

    /// <summary>None where nobody falls with it.</summary>
    public Sweep? Sweep { get; private set; }

    public void Construct(WorldSources world) => _world = world;

    /// <param name="price">What all of them cost together, in money and soldiers.</param>
    public void Show(Sweep? sweep, string price)
    {
        if (sweep?.CountriesKeys.SequenceEqual(Sweep?.CountriesKeys ?? []) == false)
            _timeToRead.Begin();

        (Sweep, Active) = (sweep, sweep is not null);
        if (sweep is null)
            return;

        var names = sweep.CountriesKeys.Select(key => _world.Texts.GetCountryNameInText(key)).ToList();
        var shown = string.Join(", ", names.Take(MostNames));
        _text.Text = _world.Say(Terms.FallWithIt, names.Count > MostNames ? _world.Say(Terms.OneAndMore, shown, Figures.Whole(names.Count - MostNames)) : shown, price);
        Button.Caption = _world.Say(Terms.TakeAll, Figures.Whole(names.Count + 1));
    }
}
