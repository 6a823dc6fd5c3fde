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
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Tells among the notices beside the map that the army of a country lies beaten, why, and for how long, or that somebody else comes for a country whose price
/// the player has read and may be saving for. A click leads there, its button to the war. Whoever waits reads who was faster.
/// </summary>
public sealed class ChanceNotices : BaseManagerWithEvents
{
    /// <summary>Seconds for which the player can read who was faster.</summary>
    private const double SecondsOfRegret = 12;

    private const double SecondsBetweenLooks = 0.25;

    private IChances _chances = null!;
    private WatchedCountries _watched = null!;
    private Bargains _bargains = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private IAudioManager? _audio;

    /// <summary>Who comes for a country that the player wants, too. One at a time is enough.</summary>
    private PlannedAttackData? _rival;

    public void Construct(IChances chances, WatchedCountries watched, Bargains bargains, CountryGuide guide, WorldSources world, IAudioManager? audio) =>
        (_chances, _watched, _bargains, _guide, _world, _audio) = (chances, watched, bargains, guide, world, audio);

    protected override void WhenStarted() => Owner.Add(new Every(ChanceFacts.SecondsBetweenPrices, LookForRival));

    protected override void SubscribeToEvents() => _chances.OnCame += Tell;

    protected override void UnsubscribeFromEvents() => _chances.OnCame -= Tell;

    private void Tell(Chance chance)
    {
        if (_world.Countries.GetCountryGameData(chance.CountryKey) is { } country)
            Show(country, chance.RulerKey, () => _chances.Current != chance).Forget();
    }

    private void LookForRival()
    {
        if (_rival is null && _world.World?.PlannedAttacks.Find(IsRival) is { } rival && _world.Countries.GetCountryGameData(rival.TargetKey) is { } country)
            Warn(rival, country).Forget();
    }

    private bool IsRival(PlannedAttackData attack) =>
        _watched.HasReadPrice(attack.TargetKey)
        && _chances.Current?.CountryKey != attack.TargetKey
        && _bargains.IsWanted(attack.TargetKey)
        && ChanceFacts.CouldSoonPay(_world, _bargains.GetPriceNow(attack.TargetKey));

    private async Task Warn(PlannedAttackData rival, IGameCountryData country)
    {
        _rival = rival;
        await Show(country, country.CurrentOwnerKey, () => !_world.World!.PlannedAttacks.Contains(rival) && !_world.Wars.IsCountryInvolvedInBattle(country.Key));
        _rival = null;
    }

    private async Task Show(IGameCountryData country, string? rulerKey, Func<bool> isOver)
    {
        var name = CountryFacts.NameInText.Read(_world, country);
        var card = new NoticeCard
        {
            Portrait = CountryFacts.PortraitOf(_world, country),
            TitleText = { Text = ChanceFacts.Title.Read(_world, country) ?? _world.Say(Terms.OthersWantItToo, name) },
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
        await Frames.Until(isOver, Owner.WhileAlive);

        if (_world.OwnerOf(country) is { } winner && winner != _world.Me && winner.Key != rulerKey)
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
            if (isOver())
                return;

            card.AboutText.Text = string.Join('\n', ((string?[])[ChanceFacts.Reason.Read(_world, country), price, ChanceFacts.End.Read(_world, country)]).OfType<string>());
            card.NextButton.Active = ChanceFacts.Battle.Read(_world, country) is null;
        }
    }
}
