using Client.Hud;
using Client.Screens.Diplomacy;
using Client.Widgets;
using Driver;
using Engine.Widgets;
using Game.Diplomacy;
using Game.Session;
using Game.World;
using Game.World.Countries;

namespace Client.Tests.Screens;

public sealed class RulerLetterTests : IDisposable
{
    private readonly Player _player = new();

    [Fact]
    public void A_letter_waits_beside_the_map_where_there_is_room_and_goes_when_it_is_answered()
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        var (world, countries, letters) = (services.Get<IWorldDataManager>().GetCurrentWorldData()!, services.Get<IWorldCountriesManager>(), services.Get<RulerLetters>());
        countries.ExploreCountry(world.Player!.Key, "italy_country");
        (world.Player.Balance, world.ArchRival.NextLetter, world.Rulers.NextLetter) = (100_000, double.MaxValue, 1);
        _player.Until(() => letters.Letter is not null);
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var card = Assert.Single(_player.FindAll<NoticeCard>(), card => card.NextButton.Active);

        var other = new Widget { Height = 600 };
        notices.Add(other);
        _player.Wait(2);
        Assert.False(card.Active);
        other.Destroy();
        _player.Wait(1);
        Assert.True(card.Active);

        _player.Until(() => !_player.Find<GameplayScreen>()!.Greeting.IsShown);
        _player.Click(card.NextButton);
        _player.Wait(1);
        _player.Click(_player.Find<RulerLetterScreen>()!.YesButton);
        Assert.Null(letters.Letter);
        _player.Wait(1);
        Assert.False(card.IsAlive);
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(GameTimeManager.MaxTimeScale, 1)]
    public void A_game_that_is_too_fast_for_an_answer_slows_down_until_it_is_given(float speed, float speedToAnswer)
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        var (world, time, letters) = (services.Get<IWorldDataManager>().GetCurrentWorldData()!, services.Get<IGameTimeManager>(), services.Get<RulerLetters>());
        services.Get<IWorldCountriesManager>().ExploreCountry(world.Player!.Key, "italy_country");
        (world.Player.Balance, world.ArchRival.NextLetter, world.Rulers.NextLetter) = (100_000, double.MaxValue, 1);
        time.SetTemporaryGameTimeScale(speed, isSetCurrentNormalTime: true);
        _player.Until(() => letters.Letter is not null);
        _player.Wait(0.3);
        Assert.Equal(speedToAnswer, time.GetCurrentGameTimeScale());
        Assert.Equal(speed != speedToAnswer, _player.Texts().Contains("Somebody waits for you, so time runs at its normal speed."));

        letters.Answer(isYes: false);
        _player.Wait(0.3);
        Assert.Equal(speed, time.GetCurrentGameTimeScale());
    }

    public void Dispose() => _player.Dispose();
}
