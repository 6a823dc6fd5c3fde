using System.Numerics;
using Client.Shell;
using Engine.Objects;
using Foundation.Randoms;
using Foundation.Time;
using Game.Progress.Tutorial;
using Game.Session;
using Game.World.Countries;

namespace Client.Map.Finds;

/// <summary>Sends a UFO over the player's home from time to time. Who shoots it down may keep what was in it.</summary>
public sealed class UfoController : Component
{
    /// <summary>Real seconds from one to the next, more or less. Whoever comes three times in an hour is still a surprise.</summary>
    private const float RespawnDelay = 900;
    private const float RandomDeviation = 180;

    /// <summary>Beside the capital, which has its own signs.</summary>
    private static readonly (float Least, float Most) Aside = (1.6f, 3);
    private static readonly (float Least, float Most) Above = (1.6f, 2.6f);

    private static readonly Vector2[] StartPoints = [new(-60, 30), new(60, 30), new(-60, -10), new(60, -10)];

    /// <summary>Of its own: what only looks nice must not change what the world draws.</summary>
    private readonly RandomSource _random = new();
    private readonly UfoObject _ufo = new();
    private GameMap _map = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameplayScreensManager _screens = null!;
    private IGameManager _game = null!;
    private ITutorialService _tutorial = null!;
    private IUIElementsProvider _view = null!;
    private bool _isStarted;
    private bool _hasCome;

    public void Construct(
        GameMap map,
        IWorldCountriesManager countries,
        IGameplayScreensManager screens,
        IGameManager game,
        ITutorialService tutorial,
        IUIElementsProvider view) =>
        (_map, _countries, _screens, _game, _tutorial, _view) = (map, countries, screens, game, tutorial, view);

    protected override void WhenCreated()
    {
        Owner.Add(_ufo.Mark);
        Owner.Add(_ufo);
        _ufo.OnShotDown += () => OpenAndSendNext().Forget();
        _game.OnStartedGame += Begin;
        _tutorial.OnTutorialCompleted += SendWhenTaught;
    }

    protected override void WhenDestroyed()
    {
        _game.OnStartedGame -= Begin;
        _tutorial.OnTutorialCompleted -= SendWhenTaught;
    }

    private void Begin()
    {
        _isStarted = true;
        SendWhenTaught();
    }

    /// <summary>Sends the first UFO once no lesson is running, which would have enough to show already.</summary>
    private void SendWhenTaught(object? sender = null, TutorialType lesson = TutorialType.None)
    {
        if (!_isStarted || _hasCome || _tutorial.IsAnyTutorialActive || _tutorial.IsNeedToShowTutorial(TutorialType.Basic))
            return;

        _hasCome = true;
        Send();
    }

    private void Send()
    {
        if (_countries.GetMyCountryGameData() is not { } home || _map.World.FindByKey(home.Key) is not { } place)
            return;

        var side = _random.Int(0, 2) * 2 - 1;
        var target = place.CapitalPosition + new Vector2(side * _random.Float(Aside.Least, Aside.Most), _random.Float(Above.Least, Above.Most));
        _ufo.Fly(target + StartPoints[_random.Int(0, StartPoints.Length)], target);
    }

    private async Task OpenAndSendNext()
    {
        // Whoever has hit it looks at it still, and wants to know what was in it. Later, he is busy with something else.
        await _view.WaitUntilMapSeen(Owner.WhileAlive, patience: 0);
        _screens.ShowUfoRewardScreen();
        await Delay.Real(_random.Float(RespawnDelay - RandomDeviation, 2 * RespawnDelay), Owner.WhileAlive);
        Send();
    }
}
