using Client.Audio;
using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Tells among the notices beside the map that the army of a country lies beaten, why, and for how long. A click leads there, its button to the war.
/// Whoever waits reads who was faster.
/// </summary>
public sealed class ChanceNotices : BaseManagerWithEvents
{
    /// <summary>Seconds for which the player can read who was faster.</summary>
    private const double SecondsOfRegret = 12;

    private const double SecondsBetweenLooks = 0.25;

    private IChances _chances = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private IAudioManager? _audio;

    public void Construct(IChances chances, CountryGuide guide, WorldSources world, IAudioManager? audio) =>
        (_chances, _guide, _world, _audio) = (chances, guide, world, audio);

    protected override void SubscribeToEvents() => _chances.OnCame += Tell;

    protected override void UnsubscribeFromEvents() => _chances.OnCame -= Tell;

    private void Tell(Chance chance)
    {
        if (_world.Countries.GetCountryGameData(chance.CountryKey) is { } country)
            Show(chance, country).Forget();
    }

    private async Task Show(Chance chance, IGameCountryData country)
    {
        var name = CountryFacts.NameInText.Read(_world, country);
        var card = new NoticeCard
        {
            Portrait = RulerFacts.PortraitOf(_world, country),
            TitleText = { Text = ChanceFacts.Title.Read(_world, country) ?? "" },
            AboutText = { Lines = 0 },
            NextButton = { Term = Terms.Attack, Active = true },
        };
        card.Gist = new Label { Style = Text.Strong, Text = ChanceFacts.Gist.Read(_world, country) ?? "" };
        card.OnClick += () => _guide.LeadTo(country).Forget();
        card.NextButton.OnClick += () => _guide.LeadToWar(country).Forget();
        var price = ChanceFacts.Price.Read(_world, country);
        card.Add(new Every(ChanceFacts.SecondsBetweenPrices, () =>
        {
            var before = price;
            price = ChanceFacts.Price.Read(_world, country);
            if (price != before)
                card.Gist.Text = ChanceFacts.Gist.Read(_world, country) ?? "";
        }));
        card.Add(new Every(SecondsBetweenLooks, Describe));
        Describe();
        Owner.Add(card);
        _audio?.PlaySound(SoundId.COUNTRY_REVEAL_SFX);
        await Frames.Until(() => _chances.Current != chance, Owner.WhileAlive);

        if (_world.OwnerOf(country) is { } winner && winner != _world.Me && winner.Key != chance.RulerKey)
        {
            card.TitleText.Text = _world.Say(Terms.OthersWereFaster, PlayerFacts.Home.Read(_world, winner) is { } home ? CountryFacts.NameInText.Read(_world, home) : "", name);
            card.Gist.Text = card.TitleText.Text;
            (card.AboutText.Active, card.NextButton.Active) = (false, false);
            var seen = card.SecondsSeen;
            await Frames.Until(() => card.SecondsSeen >= seen + SecondsOfRegret, Owner.WhileAlive);
        }

        card.Leave();

        void Describe()
        {
            if (_chances.Current != chance)
                return;

            card.AboutText.Text = string.Join('\n', ((string?[])[ChanceFacts.Reason.Read(_world, country), price, ChanceFacts.End.Read(_world, country)]).OfType<string>());
            card.NextButton.Active = ChanceFacts.Battle.Read(_world, country) is null;
        }
    }
}
