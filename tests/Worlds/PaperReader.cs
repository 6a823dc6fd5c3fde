using System.Globalization;
using Foundation.Randoms;
using Foundation.Services;
using Game.Diplomacy;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;

namespace Worlds;

/// <summary>Reads all that other rulers write to a player on paper and, as he looks at one country after the other, what they say there. Notes what he has read before.</summary>
internal sealed class PaperReader : IInitializable
{
    /// <summary>Seconds of game time from one country that he looks at to the next.</summary>
    private const double Pause = 20;

    /// <summary>He looks again and again at those that he has to do with.</summary>
    private const int Circle = 12;

    private readonly RandomSource _random = new(7);
    private readonly List<string> _read = [];
    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameDateService _date = null!;
    private ArchRival _rival = null!;
    private RulerLetters _letters = null!;
    private RulerMemory _memory = null!;
    private double _nextLook;

    public void Construct(
        IWorldDataManager world, IWorldPlayersManager players, IWorldCountriesManager countries, IGameDateService date, ArchRival rival, RulerLetters letters, RulerMemory memory) =>
        (_world, _players, _countries, _date, _rival, _letters, _memory) = (world, players, countries, date, rival, letters, memory);

    public void Initialize()
    {
        _rival.OnLetter += letter => _read.Add(letter.Words);
        _letters.OnLetter += letter => _read.Add(letter.Words);
        _memory.OnWord += word => _read.Add(word.Line);
        _date.OnDateChanged += _ => LookAtCountry();
    }

    public void Print(TextWriter output)
    {
        var lines = _read.CountBy(line => line).OrderByDescending(line => line.Value).ToList();
        output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{_read.Count} texts read, {lines.Count} different ones"));
        foreach (var (line, times) in lines.Where(line => line.Value > 1).Take(12))
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {times,3} times {line}"));
    }

    private void LookAtCountry()
    {
        var now = _world.GetCurrentWorldData()!.TotalTime;
        if (now < _nextLook)
            return;

        _nextLook = now + Pause;
        var others = (_players.GetMyPlayerData().ExploringCountries?.ExploredCountries ?? []).Where(key => _countries.IsCountryCapital(key)).TakeLast(Circle).ToList();
        if (others.Count > 0 && _countries.GetCountryOwner(_random.RandomItem(others)) is { } ruler && _memory.Recall(ruler) is { } deed)
            _read.Add(deed.Words);
    }
}
