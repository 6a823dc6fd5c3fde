using Client.Views.Facts;
using Engine.Widgets;
using Game.World.Countries;

namespace Toolbox.Widgets;

/// <summary>Two countries and what is between them: who has taken whom, who writes to whom. One of them may be missing.</summary>
public sealed class PairOfCountriesAdapter : Row
{
    private static readonly ControlLook Link = ButtonLook.Plain with { InkDisabled = Theme.Bright };

    private readonly Side _sender = new();
    private readonly Side _receiver = new();
    private readonly Label _text = new() { Style = Text.Muted, Active = false };

    public PairOfCountriesAdapter() => (Gap, Children) = (Theme.Gap, [_sender.Button, _text, _receiver.Button]);

    /// <summary>Shows others, and nothing of those before.</summary>
    /// <param name="text">What stands between them.</param>
    /// <param name="senderLink">Where a click on the first one leads, if anywhere.</param>
    /// <param name="receiverLink">The same for the second one.</param>
    public void Init(
        IGameCountryData? sender, IGameCountryData? receiver, string? text = null, Action? senderLink = null, Action? receiverLink = null)
    {
        _sender.Show(sender, senderLink);
        _receiver.Show(receiver, receiverLink);
        _text.Text = text ?? "";
        _text.Active = _text.Text.Length > 0;
    }

    private sealed class Side
    {
        private readonly CountryView _country = new();
        private Action? _link;

        public Side()
        {
            var name = new Label { Style = Text.Strong };
            Button = new Button
            {
                Look = Link,
                Active = false,
                Components = [_country],
                Children =
                [
                    new Row { Gap = 12, Children = [_country.Show(CountryFacts.Flag, new Flag()), _country.Show(CountryFacts.Name, name)] },
                ],
            };
            Button.OnClick += () => _link?.Invoke();
        }

        public Button Button { get; }

        public void Show(IGameCountryData? country, Action? link)
        {
            (_link, Button.Interactable, Button.Active) = (link, link != null, country != null);
            if (country != null)
                _country.Init(country);
        }
    }
}
