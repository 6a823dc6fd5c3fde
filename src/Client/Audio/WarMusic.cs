using Client.Screens.War;
using Client.Shell;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.Military.War;

namespace Client.Audio;

/// <summary>Gives wars their music: one piece while the player weighs an attack, another one while he fights.</summary>
public sealed class WarMusic : ITickable, IDisposable
{
    /// <summary>Real seconds for which the music of a battle plays on, so that several battles are one piece.</summary>
    private const double SecondsAfterBattle = 25;

    private IMusicManager _music = null!;
    private IWorldWarManager _wars = null!;
    private IGameplayScreensManager _screens = null!;
    private IRandomSource _random = null!;
    private Clock _clock = null!;

    private MusicTrackKey _battle;
    private double _foughtAt;
    private bool _isPreparing;

    public void Construct(IMusicManager music, IWorldWarManager wars, IGameplayScreensManager screens, IRandomSource random, Clock clock) =>
        (_music, _wars, _screens, _random, _clock) = (music, wars, screens, random, clock);

    public void Tick()
    {
        FollowBattles();
        FollowPlans();
    }

    /// <summary>The music of a war ends with its world.</summary>
    public void Dispose()
    {
        _music.EndMusic(_battle);
        _music.EndMusic(MusicTrackKey.Prepare);
    }

    private void FollowBattles()
    {
        if (_wars.IsPlayerFighting)
        {
            _foughtAt = _clock.RealTime;
            if (_battle == MusicTrackKey.None)
                _music.PlayMusic(_battle = _random.Int(0, 2) == 0 ? MusicTrackKey.Battle1 : MusicTrackKey.Battle2);
        }
        else if (_battle != MusicTrackKey.None && _clock.RealTime - _foughtAt > SecondsAfterBattle)
        {
            _music.EndMusic(_battle);
            _battle = MusicTrackKey.None;
        }
    }

    private void FollowPlans()
    {
        var isPreparing = _battle == MusicTrackKey.None && _screens.IsScreenOpened<CountryPreWarScreen>();
        if (isPreparing == _isPreparing)
            return;

        _isPreparing = isPreparing;
        if (isPreparing)
            _music.PlayMusic(MusicTrackKey.Prepare);
        else
            _music.EndMusic(MusicTrackKey.Prepare);
    }
}
