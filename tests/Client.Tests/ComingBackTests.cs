using Client.Map.Finds;
using Client.Screens.Treasures;
using Client.Screens.World;
using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Foundation.Services;
using Game.Events.Story;
using Game.Military.Treasures;
using Game.Progress.Tutorial;
using Game.Session;
using Game.World;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests;

/// <summary>A player closes the window at bad moments.</summary>
public sealed class ComingBackTests : IDisposable
{
    private readonly Player _player = new();

    public ComingBackTests() => _player.StartWorld();

    private PlayerData Me => Get<IWorldPlayersManager>().GetMyPlayerData();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_day_asks_again_until_it_has_an_answer_and_the_next_one_waits_for_that()
    {
        var days = Get<ITimedEventsDataService>().GetAllEvents();
        var costly = days.FindIndex(day => day.Income.Money < 0);
        foreach (var day in days.Take(costly))
            Get<ITimedEventsService>().Begin(day);

        Me.Balance = 100_000;
        using (_player.Program.Loop.Enter())
            while (Get<IWorldDataManager>().GetCurrentWorldData()!.GameTime < days[costly + 1].TriggerDate)
                Get<IGameDateService>().Tick(2);

        _player.ReadChapter();
        UntilAsked(days[costly]);
        Assert.InRange(Me.Balance, 100_000 + days[costly].Income.Money, 99_999);

        ComeBack();
        UntilAsked(days[costly]);
        _player.Wait(2);
        _player.Click("Get it back");
        Assert.InRange(Me.Balance, 100_000, 100_500);

        UntilAsked(days[costly + 1]);
        ComeBack();
        UntilAsked(days[costly + 1]);
        _player.Wait(2);
        _player.Click("Let it pass");
        _player.Wait(0.5);
        ComeBack();
        _player.Wait(15);
        Assert.Null(_player.Find<TimedEventPopUp>());
    }

    [Fact]
    public void An_opened_treasure_shows_the_same_again_until_it_is_collected()
    {
        Get<ISubmarineLootSlotsService>().GenerateSlotResults();
        ComeBack();
        var first = Turn();
        ComeBack();
        var balance = Me.Balance;
        Assert.Equal(first, Turn());

        _player.Click(_player.Find<SubmarineLootSlotsPopUp>()!.AnswerButton);
        _player.Wait(0.5);
        Assert.InRange(Me.Balance - balance - (first[3].Value + first[4].Value) * first[5].Value, 0, 200);
        ComeBack();
        _player.Wait(15);
        Assert.Null(_player.Find<SubmarineLootSlotsPopUp>());

        SlotResult[] Turn()
        {
            _player.Until(() => _player.Find<SubmarineLootSlotsPopUp>() is { IsOpen: true });
            _player.Wait(2);
            var card = _player.Find<SubmarineLootSlotsPopUp>()!;
            _player.Click(card.SpinButton);
            _player.Wait(1);
            _player.Click(card.SpinButton);
            _player.Until(() => card.AnswerButton.Interactable);
            _player.Wait(1);
            return card.Machine.Results;
        }
    }

    [Fact]
    public void Whoever_leaves_before_he_has_looked_into_the_luggage_meets_its_owners_again()
    {
        Get<ITutorialService>().CompleteTutorial(TutorialType.Basic);
        ShootDown();
        ComeBack();
        ShootDown();
        _player.Until(() => _player.Find<UfoRewardScreen>() is { IsOpen: true });
        _player.Wait(2);
        ComeBack();
        ShootDown();
        _player.Until(() => _player.Find<UfoRewardScreen>() is { IsOpen: true });
        _player.Wait(2);
        _player.Click("Leave it");
        _player.Wait(0.5);
        ComeBack();
        _player.Wait(15);
        Assert.False(_player.Find<UfoObject>()!.Mark.IsWanted);

        void ShootDown()
        {
            _player.Until(() => _player.Find<UfoObject>()!.Mark.IsWanted);
            _player.Wait(3);
            _player.Find<UfoObject>()!.OnTap();
            _player.Wait(0.6);
        }
    }

    private void ComeBack()
    {
        _player.CloseAndComeBack();
        _player.ReadChapter();
    }

    private void UntilAsked(TimedEvent day)
    {
        var name = Get<WorldSources>().Texts.GetTimedEventName(day.Key);
        _player.Until(() => _player.Find<TimedEventPopUp>() is { IsOpen: true } && _player.Texts().Contains(name));
    }

    private T Get<T>() where T : class => _player.Program.Scenes.Active!.Container.Get<T>();
}
