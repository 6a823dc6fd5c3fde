using Client.Map.Input;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Keeps the dearest country that was taken from the player before his eyes, and the face of the thief, as long as it is cheap to win back. A click leads
/// there, its button to the war.
/// </summary>
public sealed class LostCountryNotice : Component
{
    private const double SecondsBetweenLooks = 0.25;

    private LostCountries _lost = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private LostCountryData? _shown;
    private NoticeCard? _card;
    private string? _price;

    public void Construct(LostCountries lost, CountryGuide guide, WorldSources world) => (_lost, _guide, _world) = (lost, guide, world);

    protected override void WhenStarted()
    {
        Owner.Add(new Every(SecondsBetweenLooks, Look));
        Owner.Add(new Every(ChanceFacts.SecondsBetweenPrices, Weigh));
    }

    private void Weigh() => _price = _shown is not null && _world.Countries.GetCountryGameData(_shown.CountryKey) is { } country ? ChanceFacts.Price.Read(_world, country) : null;

    private void Look()
    {
        if (_lost.Dearest != _shown)
        {
            _card?.Leave();
            (_shown, _card) = (_lost.Dearest, null);
            if (_shown is not null && _world.Countries.GetCountryGameData(_shown.CountryKey) is { } country && _world.Countries.GetCountryGameData(_shown.WinnerKey) is { } winner)
                Owner.Add(_card = Compose(country, winner));

            Weigh();
        }

        if (_card is not null && _world.Countries.GetCountryGameData(_shown!.CountryKey) is { } waiting)
            Describe(_card, _shown, waiting);
    }

    private NoticeCard Compose(IGameCountryData country, IGameCountryData winner)
    {
        var card = new NoticeCard
        {
            Portrait = CountryFacts.PortraitOf(_world, winner),
            TitleText = { Text = _world.Say(Terms.WinBackFrom, CountryFacts.NameInText.Read(_world, country), CountryFacts.NameInText.Read(_world, winner)) },
            AboutText = { Lines = 0 },
            NextButton = { Term = Terms.WinBack, Active = true },
        };
        card.OnClick += () => _guide.LeadTo(country).Forget();
        card.NextButton.OnClick += () => _guide.LeadToWar(country).Forget();
        return card;
    }

    private void Describe(NoticeCard card, LostCountryData lost, IGameCountryData country)
    {
        var battle = ChanceFacts.Battle.Read(_world, country);
        card.NextButton.Active = battle is null;
        card.AboutText.Text = string.Join('\n', ((string?[])
        [
            _world.Say(Terms.BroughtYou, Money.WriteRoughly(lost.Income)),
            battle ?? _price,
            _world.Say(Terms.FewGuardsFor, Figures.Countdown(_lost.GetSecondsLeft(lost))),
        ]).OfType<string>());
    }
}
