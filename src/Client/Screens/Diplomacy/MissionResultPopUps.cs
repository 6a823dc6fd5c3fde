using Client.Audio;
using Client.Hud;
using Client.Screens.Country;
using Client.Screens.Trade;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.Exploration;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.Diplomacy;

/// <summary>Explorers are back from abroad, or not. The game stands still until the player has read it. Who comes home meanwhile gets a line on the same card.</summary>
public abstract class MissionResultPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    /// <summary>More of them scroll.</summary>
    private const int MostRows = 4;

    private const float RowHeight = 76;

    private readonly PopUpCard _card = new();
    private readonly Column _missions = new() { Padding = new Edges(0, 0, 14, 0) };
    private readonly ScrollArea _scrolling = new() { Margin = new Edges(0, 10, 0, 0) };

    protected override bool HoldsTime => true;

    protected abstract string TitleTerm { get; }

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        _scrolling.Content = _missions;
        _card.TitleText.Term = TitleTerm;
        _card.SentenceText.Active = false;
        _card.More.Add(_scrolling);
        _card.Answers = [AnswerButton];
        return _card;
    }

    /// <summary>Tells of one more mission.</summary>
    /// <param name="isPaid">Whether they have brought what they were sent for.</param>
    protected void Tell(ForeignEconomicMission mission, string about, bool isPaid)
    {
        var view = new FactsView<TimedMission>();
        if (_missions.Children.Count == 0)
            view.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info).Of(MissionFacts.Target), picture => _card.Picture = picture);

        _missions.Add(new Row
        {
            Height = RowHeight,
            Gap = 16,
            Components = [view],
            Children =
            [
                view.Show(CountryFacts.Flag.Of(MissionFacts.Target), new Flag { Width = 48, Height = 36 }),
                new Column
                {
                    Grow = 1,
                    Children =
                    [
                        view.Show(CountryFacts.Name.Of(MissionFacts.Target), new Label { Style = Text.Name }),
                        new Label { Text = about, Style = Text.Small, Lines = 2 },
                    ],
                },
                new Column
                {
                    Active = isPaid,
                    Across = Alignment.End,
                    Children =
                    [
                        view.Show(MissionFacts.Reward, new Label { Style = Text.Section, Colour = Theme.Good }),
                        view.ShowEach(MissionFacts.Goods, new Row { Gap = 12 }, TradeLook.ComposeGain),
                    ],
                },
            ],
        });
        view.Init(mission);
        _scrolling.Height = Math.Min(_missions.Children.Count, MostRows) * RowHeight;
    }
}

/// <inheritdoc/>
public sealed class BusinessMissionPopUp : MissionResultPopUp
{
    private WorldSources _world = null!;

    protected override string TitleTerm => Terms.Business;

    public void Construct(WorldSources world) => _world = world;

    public void Init(BusinessMission mission) => Tell(
        mission,
        mission.RelationsImpact == 0 ? _world.Say(Terms.BusinessDoneWithoutFriends) : _world.Say(Terms.BusinessDone, Figures.Signed(mission.RelationsImpact)),
        isPaid: true);
}

/// <inheritdoc/>
public sealed class StealMissionPopUp : MissionResultPopUp
{
    private WorldSources _world = null!;

    protected override string TitleTerm => Terms.Theft;

    public void Construct(WorldSources world) => _world = world;

    public void Init(StealMission mission) => Tell(
        mission,
        mission.StealMissionOutcome switch
        {
            StealMissionOutcome.Spotted => _world.Say(Terms.TheftWasSeen, Figures.Signed(mission.RelationsImpact)),
            StealMissionOutcome.Killed => _world.Say(Terms.TheyWereCaught),
            _ => _world.Say(Terms.TheftDone),
        },
        isPaid: mission.StealMissionOutcome == StealMissionOutcome.Success);
}

/// <summary>
/// Tells what came of missions abroad, and what friends give. One after the other, in lines at the edge of the map.
/// </summary>
public sealed class DiplomacyNewsHandler : Component
{
    /// <summary>Real seconds for which a new ally is news.</summary>
    private const double SecondsNew = 20;

    private readonly List<BusinessMission> _businesses = [];
    private readonly List<StealMission> _thefts = [];
    private readonly List<RelationGift> _gifts = [];
    private IBusinessMissionService _business = null!;
    private IStealMissionService _theft = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private IUIElementsProvider _view = null!;
    private NotificationManager _notifications = null!;
    private IGameplayScreensManager _screens = null!;
    private IAudioManager _audio = null!;
    private WorldSources _world = null!;
    private Clock _clock = null!;

    public void Construct(
        IBusinessMissionService business,
        IStealMissionService theft,
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IWorldPlayersManager players,
        IGameplayPopUpsManager popUps,
        IUIElementsProvider view,
        NotificationManager notifications,
        IGameplayScreensManager screens,
        IAudioManager audio,
        WorldSources world,
        Clock clock)
    {
        _business = business;
        _theft = theft;
        _relations = relations;
        _benefits = benefits;
        _players = players;
        _popUps = popUps;
        _view = view;
        _notifications = notifications;
        _screens = screens;
        _audio = audio;
        _world = world;
        _clock = clock;
    }

    protected override void WhenCreated()
    {
        _business.OnMissionCompleted += TellOfBusiness;
        _theft.OnMissionCompleted += TellOfTheft;
        _relations.OnBecameAlly += TellOfAlly;
        _benefits.OnGift += TellOfGift;
    }

    protected override void WhenDestroyed()
    {
        _business.OnMissionCompleted -= TellOfBusiness;
        _theft.OnMissionCompleted -= TellOfTheft;
        _relations.OnBecameAlly -= TellOfAlly;
        _benefits.OnGift -= TellOfGift;
    }

    private void TellOfBusiness(BusinessMission mission) => OnMap(_businesses, mission, mission => _popUps.ShowBusinessMissionPopUp(mission)).Forget();

    private void TellOfTheft(StealMission mission) => OnMap(_thefts, mission, mission => _popUps.ShowStealMissionPopUp(mission)).Forget();

    private void TellOfAlly(string allyKey, string playerKey)
    {
        if (playerKey == _players.GetMyPlayerData().Key && _players.GetPlayerData(allyKey) is { } ally)
            OnFreeMap(isNews => Celebrate(ally.BaseCountryKey, isNews)).Forget();
    }

    /// <summary>
    /// A friend won for good is worth as much as a country taken. When several come at once, the others are told in passing. The very first friend is great
    /// news, however long the player was busy elsewhere.
    /// </summary>
    private void Celebrate(string countryKey, bool isNews)
    {
        // With the last one, the world is won, and says so itself.
        var isFirst = CountAllies() == 1;
        if (_world.World?.IsOver == true || !(isNews || isFirst))
            return;

        if (_screens.GetUIScreen<GameplayScreen>()?.Greeting is { IsShown: false } greeting && _world.Countries.GetCountryGameData(countryKey) is { } country)
        {
            greeting.Show(country, Praise()).Forget();
            _audio.PlaySound(SoundId.ACHIEVEMENT_SFX);
        }
        else
            _notifications.ShowNotification(_world.Say(Terms.NewAlly, _world.Texts.GetCountryNameInText(countryKey)), isHiddenAfterwards: true);
    }

    /// <summary>The first ally has to be explained. Each later one is a step on the way.</summary>
    private string Praise()
    {
        var (allies, all) = (CountAllies(), _world.Countries.GetAllWorldCountriesData().Count);
        var won = allies + (int)PlayerFacts.Countries.Read(_world, _world.Me)!;
        return allies < 2 ? _world.Say(Terms.IsAllyNow)
            : won == (all + 1) / 2 ? _world.Say(Terms.HalfOfWorld)
            : _world.Say(Terms.IsAllyToo, Figures.Whole(all - won));
    }

    private int CountAllies() => (int)PlayerFacts.AlliedCountries.Read(_world, _world.Me)!;

    private void TellOfGift(RelationGift gift) => OnMap(_gifts, gift, _popUps.ShowGiftPopUp).Forget();

    /// <summary>The card of a country would lie over large letters. Who is busy for long finds his new ally on the map.</summary>
    /// <param name="tell">Hears whether it is still news.</param>
    private async Task OnFreeMap(Action<bool> tell)
    {
        var end = _clock.RealTime + SecondsNew;
        do
        {
            await Frames.Until(() => !_screens.IsScreenOpened<CountryVisitPanel>(), Owner.WhileAlive);
            await _view.WaitUntilMapSeen(Owner.WhileAlive);
        }
        while (_screens.IsScreenOpened<CountryVisitPanel>());

        tell(_clock.RealTime <= end);
    }

    /// <summary>What comes while others of its kind wait for the map shares their card.</summary>
    private async Task OnMap<T>(List<T> waiting, T news, Action<T> tell)
    {
        waiting.Add(news);
        if (waiting.Count > 1)
            return;

        await _view.WaitUntilMapSeen(Owner.WhileAlive);
        foreach (var one in waiting)
            tell(one);

        waiting.Clear();
    }
}
