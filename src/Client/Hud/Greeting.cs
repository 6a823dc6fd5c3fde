using System.Numerics;
using Client.Views.Facts;
using Engine.Display;
using Engine.Input;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Time;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>Greets the player when he comes into his new world: the name of his country, and below it the line that only this country has.</summary>
public sealed class Greeting : Component
{
    /// <summary>Time for the flight home and for the longest line. A click ends it sooner.</summary>
    private const double SecondsToRead = 5.5;

    private const double SecondsToFade = 0.5;

    private readonly CountryView _country = new();
    private Tweens _tweens = null!;
    private Clock _clock = null!;
    private Stage _stage = null!;

    public void Construct(Tweens tweens, Clock clock, Stage stage) => (_tweens, _clock, _stage) = (tweens, clock, stage);

    public Widget Compose() => new Column
    {
        Active = false,
        Anchors = Anchors.Bottom,
        Offset = new Vector2(0, 150),
        Width = 1100,
        Gap = 6,
        CatchesPointer = false,
        Children =
        [
            _country.Show(CountryFacts.Name, new Label { Style = Text.Logo with { Size = 72 }, Align = TextAlign.Middle, Outline = Shades.MenuGround, OutlineWidth = 3 }),
            _country.Show(
                CountryInfoFacts.Welcome.Of(CountryFacts.Info),
                new Label { Style = Text.Heading, Lines = 2, Align = TextAlign.Middle, Outline = Shades.MenuGround, OutlineWidth = 3 }),
        ],
        Components = [_country, this],
    };

    /// <returns>Ends when the player has read it.</returns>
    public async Task Show(IGameCountryData country)
    {
        var sign = (Widget)Owner;
        (sign.Active, sign.Alpha) = (true, 0);
        _country.Init(country);
        _tweens.Fade(sign, 1, SecondsToFade).InRealTime().Link(this);
        var end = _clock.RealTime + SecondsToRead;
        await Frames.Until(() => _clock.RealTime >= end || _stage.Pointer.WentDown(PointerButton.Left), Owner.WhileAlive);
        await _tweens.Fade(sign, 0, SecondsToFade).InRealTime().Link(this).Finished;
        sign.Active = false;
    }
}
