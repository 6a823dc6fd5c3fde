using Client.Hud;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.Exploration;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.Diplomacy;

/// <summary>Researchers are back from abroad, or not. The game stands still, and only what happened is told.</summary>
public abstract class MissionResultPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly FactsView<TimedMission> _mission = new();
    private readonly PopUpCard _card = new();
    private readonly Row _gains = new() { Gap = 48 };

    protected override bool HoldsTime => true;

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        _mission.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info).Of(MissionFacts.Target), picture => _card.Picture = picture);
        _mission.Show(Saying(() => TitleTerm), _card.TitleText);
        _mission.Show(Saying(() => SentenceTerm), _card.SentenceText);
        _gains.Add(_mission.Show(MissionFacts.Reward, new Label { Style = Text.Heading, Colour = Theme.Good }));
        _gains.Add(_mission.ShowEach(MissionFacts.Goods, new Row { Gap = 22 }, resource => new ResourceCount(resource)));
        _card.More.Margin = new Edges(0, 20, 0, 0);
        _card.More.Add(_gains);
        _card.Add(_mission);
        _card.Answers = [AnswerButton];
        return _card;
    }

    protected string TitleTerm { get; private set; } = "";

    protected string SentenceTerm { get; private set; } = "";

    protected void Tell(ForeignEconomicMission mission, string title, string sentence, bool isPaid)
    {
        (TitleTerm, SentenceTerm, _card.More.Active) = (title, sentence, isPaid);
        _mission.Init(mission);
    }

    /// <summary>Both texts may name the country, what it thinks now, and what it was paid to let the explorers go.</summary>
    private static Fact<TimedMission, string?> Saying(Func<string> term) => new("MissionResultText", (world, mission) => world.Say(
        term(),
        world.Texts.GetCountryNameInText(mission.TargetCountryKey),
        Figures.Signed(((ForeignEconomicMission)mission).RelationsImpact),
        Money.Write((mission as StealMission)?.Ransom ?? 0)));
}

/// <inheritdoc/>
public sealed class BusinessMissionPopUp : MissionResultPopUp
{
    public void Init(BusinessMission mission) =>
        Tell(mission, Terms.BusinessDone, mission.RelationsImpact == 0 ? Terms.BusinessDoneWithoutFriends : Terms.BusinessDoneText, isPaid: true);
}

/// <inheritdoc/>
public sealed class StealMissionPopUp : MissionResultPopUp
{
    public void Init(StealMission mission)
    {
        switch (mission.StealMissionOutcome)
        {
            case StealMissionOutcome.Success: Tell(mission, Terms.TheftDone, Terms.TheftDoneText, isPaid: true); break;
            case StealMissionOutcome.Spotted: Tell(mission, Terms.TheftWasSeen, Terms.TheftWasSeenText, isPaid: false); break;
            case StealMissionOutcome.Killed: Tell(mission, Terms.TheyWereCaught, Terms.TheyWereCaughtText, isPaid: false); break;
        }
    }
}

/// <summary>
/// Tells what came of missions abroad, who thanks for his freedom, and what friends give. One after the other, once the player sees the map.
/// </summary>
public sealed class DiplomacyNewsHandler : Component
{
    private readonly List<IGameCountryData> _freed = [];
    private readonly List<RelationGift> _gifts = [];

    private IBusinessMissionService _business = null!;
    private IStealMissionService _theft = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private IUIElementsProvider _view = null!;
    private NotificationManager _notifications = null!;
    private WorldSources _world = null!;

    public void Construct(
        IBusinessMissionService business,
        IStealMissionService theft,
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IWorldPlayersManager players,
        IGameplayPopUpsManager popUps,
        IUIElementsProvider view,
        NotificationManager notifications,
        WorldSources world)
    {
        _business = business;
        _theft = theft;
        _relations = relations;
        _benefits = benefits;
        _players = players;
        _popUps = popUps;
        _view = view;
        _notifications = notifications;
        _world = world;
    }

    protected override void WhenCreated()
    {
        _business.OnMissionCompleted += TellOfBusiness;
        _theft.OnMissionCompleted += TellOfTheft;
        _relations.OnCountryLiberation += TellOfLiberation;
        _relations.OnBecameAlly += TellOfAlly;
        _benefits.OnGift += TellOfGift;
    }

    protected override void WhenDestroyed()
    {
        _business.OnMissionCompleted -= TellOfBusiness;
        _theft.OnMissionCompleted -= TellOfTheft;
        _relations.OnCountryLiberation -= TellOfLiberation;
        _relations.OnBecameAlly -= TellOfAlly;
        _benefits.OnGift -= TellOfGift;
    }

    private void TellOfBusiness(BusinessMission mission) => OnMap(() => _popUps.ShowBusinessMissionPopUp(mission)).Forget();

    private void TellOfTheft(StealMission mission) => OnMap(() => _popUps.ShowStealMissionPopUp(mission)).Forget();

    private void TellOfLiberation(string peopleKey, string? liberatorKey)
    {
        if (liberatorKey != _players.GetMyPlayerData().Key
            || _players.GetPlayerData(peopleKey) is not { } people
            || _world.Countries.GetCountryGameData(people.BaseCountryKey) is not { } country)
            return;

        TellTogether(_freed, country, freed => _popUps.ShowLiberationPopUp(freed));
    }

    private void TellOfAlly(string allyKey, string playerKey)
    {
        if (playerKey == _players.GetMyPlayerData().Key && _players.GetPlayerData(allyKey) is { } ally)
            _notifications.ShowNotification(_world.Say(Terms.NewAlly, _world.Texts.GetCountryNameInText(ally.BaseCountryKey)), isHiddenAfterwards: true);
    }

    private void TellOfGift(RelationGift gift) => TellTogether(_gifts, gift, _popUps.ShowGiftPopUp);

    /// <summary>An empire that falls frees its colonies one after the other, but all in one frame: they share a card, and so do their gifts.</summary>
    private void TellTogether<T>(List<T> news, T latest, Action<IReadOnlyList<T>> tell)
    {
        news.Add(latest);
        if (news.Count == 1)
            TellNextFrame().Forget();

        async Task TellNextFrame()
        {
            await Frames.Next(Owner.WhileAlive);
            await OnMap(() =>
            {
                tell([.. news]);
                news.Clear();
            });
        }
    }

    private async Task OnMap(Action tell)
    {
        await _view.WaitUntilMapSeen(Owner.WhileAlive);
        tell();
    }
}
