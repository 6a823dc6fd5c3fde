using Foundation.Storage;
using Game.Events.Countries;
using Game.NewGame.CustomGames;
using Game.Progress.Tutorial;
using Game.Rewards.Managers;
using Newtonsoft.Json;

namespace Game.World.Records;

/// <summary>A whole world: its countries, its players, its date, and whatever else a saved game holds.</summary>
public sealed class WorldData : ISnapshot
{
    public static readonly DateTime FirstDay = new(2000, 1, 1);

    private Dictionary<string, PlayerCountryData> _countriesByKey = [];
    private Dictionary<string, PlayerData> _playersByKey = [];
    private Dictionary<string, PlayerData> _countryOwnersByKey = [];

    public int Version { get; set; } = 1;
    public GameWorldDifficultyData? Difficulty { get; set; }
    public List<PlayerCountryData>? AllCountries { get; set; }

    /// <summary>The player at this computer.</summary>
    public PlayerData? Player { get; set; }

    public List<PlayerData>? AIPlayers { get; set; }
    public WorldPlayersColorsData? PlayersColorsContainer { get; set; }

    /// <summary>Seconds of game time that were played.</summary>
    public double TotalTime { get; set; }

    /// <summary>The same as <see cref="TotalTime"/>, despite its name.</summary>
    public TimeSpan TotalTimeUnscaled { get; set; }

    /// <summary>Whether the player has won or lost. Such a world is never saved.</summary>
    [JsonIgnore]
    public bool IsOver { get; set; }

    /// <summary>The date in the game.</summary>
    public DateTime GameTime { get; set; }

    public DateTime LastSaveTime { get; set; }

    /// <summary>Until when the player was paid for being away, by the clock on his wall.</summary>
    public DateTime OfflineRewardPaidUntil { get; set; }

    /// <summary>The last reward of each kind of which this world holds its part.</summary>
    public Dictionary<string, string> PaidRewards { get; set; } = [];

    /// <summary>The lesson that the player is in the middle of. None before it and after it.</summary>
    public LessonData? Lesson { get; set; }

    /// <summary>Seconds until the next nuclear strike.</summary>
    public int NuclearBombTimer { get; set; }

    /// <summary>Real seconds of play until the next UFO. Loading a save brings none before its time.</summary>
    public double SecondsUntilUfo { get; set; }

    public WorldEventsData? WorldEvents { get; set; }

    /// <summary>The second of <see cref="TotalTime"/> at which the peace of the beginning ends, if lessons have made it last longer than usual.</summary>
    public float StartTruceEnd { get; set; }

    /// <summary>At most one for each computer player.</summary>
    public List<PlannedAttackData> PlannedAttacks { get; set; } = [];

    /// <summary>What was taken from the player, and is still easy to win back.</summary>
    public List<LostCountryData> LostCountries { get; set; } = [];

    public List<ShakenArmyData> ShakenArmies { get; set; } = [];

    /// <summary>Attackers whom the player has paid to stay at home.</summary>
    public List<BoughtPeaceData> BoughtPeaces { get; set; } = [];

    public List<RevengeData> Revenges { get; set; } = [];

    /// <summary>
    /// How many countries each has taken from the player since somebody last taught him better. Below 0, so often he has lost his army at the gates of the player.
    /// </summary>
    public Dictionary<string, int> Courage { get; set; } = [];

    /// <summary>How many armies have broken at the gates of the player, without those countries that he has lost and never avenged.</summary>
    public int Renown { get; set; }

    /// <summary>When the player has taken the homes of those who had just lost their armies at his gates, in game time.</summary>
    public List<double> HomesOfBeaten { get; set; } = [];

    /// <summary>The game time at which a great power last announced that it comes for the player. 0 when none ever has.</summary>
    public double LastGreatPower { get; set; }

    /// <summary>The game time at which two last announced at once that they come for the player. 0 when nobody ever has.</summary>
    public double LastPair { get; set; }

    /// <summary>For how many more seconds nobody new comes for the player. Below 0, so long ago it was over.</summary>
    public float RespiteLeft { get; set; }

    /// <summary>How much shorter the next one is, because the player has spent his army on wars.</summary>
    public float RespiteLost { get; set; }

    /// <summary>How often somebody has announced that he comes for the player.</summary>
    public int Threats { get; set; }


    /// <summary>The countries that want to conquer others in this world. None in a world that is older than this choice.</summary>
    public List<string>? Conquerors { get; set; }

    /// <summary>All texts of several that the player has read, and the game time at which he did, so that he reads none twice while there is a new one.</summary>
    public Dictionary<string, double> Said { get; set; } = [];

    /// <summary>Countries that nobody attacks, because they or their owner have just won a war, and for how many more seconds.</summary>
    public Dictionary<string, float> NewOwnerTruces { get; set; } = [];

    /// <summary>Countries that attack nobody, because they have just fought the player, and for how many more seconds.</summary>
    public Dictionary<string, float> Truces { get; set; } = [];

    /// <summary>Countries that do nothing and are attacked by no computer player, and for how many more seconds.</summary>
    public Dictionary<string, float> RestingCountries { get; set; } = [];

    /// <summary>How much power the others have gained by drill, who fear the player's empire: 1 is as much again. None before they have begun.</summary>
    public float? Drill { get; set; }

    /// <summary>Players whose soldiers have learned another part of it than they should, and how much power that has brought them.</summary>
    public Dictionary<string, float> UnusualDrills { get; set; } = [];

    /// <summary>From this time of the world on, the player hears again that his conquests frighten the others.</summary>
    public double NextAlarm { get; set; }

    /// <summary>The rules of a custom game, which stay as they were when it began.</summary>
    public CustomData? CustomData { get; set; }

    public List<string> TrigeredTimedEvents { get; set; } = [];
    public bool IsTimedEventsCycling { get; set; }
    public CountryManagersWorldSaveData? CountryManagersWorldSaveData { get; set; }

    /// <summary>Has to be called once the world was made or read.</summary>
    /// <exception cref="InvalidDataException">The world has no main player, or a country belongs to none of the world.</exception>
    public void Init()
    {
        _countriesByKey = [];
        _playersByKey = [];
        _countryOwnersByKey = [];

        foreach (var country in AllCountries ?? [])
            _countriesByKey.TryAdd(country.Key, country);

        foreach (var country in AllCountries ?? [])
        {
            country.SetOwnerCountry(GetCountry(country.CurrentOwnerCountryKey)
                ?? throw new InvalidDataException($"'{country.Key}' belongs to '{country.CurrentOwnerCountryKey}', which is no country of this world."));
        }

        if (Player == null)
            throw new InvalidDataException("This world has no main player.");

        foreach (var player in GetAllPlayers())
        {
            _playersByKey.TryAdd(player.Key, player);
            foreach (var countryKey in player.GetAllCountriesKeys())
                _countryOwnersByKey.TryAdd(countryKey, player);
        }

        if (GameTime == default)
            GameTime = FirstDay;

        CountryManagersWorldSaveData ??= new CountryManagersWorldSaveData();
    }

    /// <summary>The main player first.</summary>
    public List<PlayerData> GetAllPlayers() => Player == null ? [.. AIPlayers ?? []] : [Player, .. AIPlayers ?? []];

    public PlayerCountryData? GetCountry(string? countryKey) => countryKey == null ? null : _countriesByKey.GetValueOrDefault(countryKey);

    public PlayerData? GetPlayer(string? playerKey) => playerKey == null ? null : _playersByKey.GetValueOrDefault(playerKey);

    /// <summary>The owner when the world was made or loaded. Who owns a country now is known by the countries manager.</summary>
    public PlayerData? GetCountryOwner(string? countryKey) => countryKey == null ? null : _countryOwnersByKey.GetValueOrDefault(countryKey);

    public IReadOnlyDictionary<string, PlayerCountryData> GetAllPlayerCountryDatas() => _countriesByKey;

    /// <summary>Whether there is anything to play.</summary>
    public bool IsValid() => AllCountries is { Count: > 0 };

    public void SetCustomData(CustomData? customData) => CustomData = customData ?? CustomData;

    public CustomData? GetCustomData() => CustomData;

    public TimeSpan GetSpanFromLastSaveTime(DateTime now) => now - LastSaveTime;

    public void UpdateCountryManagersData(IEnumerable<CountryManagerWorldSaveData> managers) =>
        CountryManagersWorldSaveData = new CountryManagersWorldSaveData { Managers = [.. managers] };

    /// <returns>None for most.</returns>
    public ShakenArmyData? FindShakenArmy(string countryKey)
    {
        foreach (var shaken in ShakenArmies)
            if (shaken.CountryKey == countryKey && TotalTime < shaken.EndsAt)
                return shaken;

        return null;
    }

    /// <summary>The whole world as it is now, without the indexes that make it fit to be played.</summary>
    public object TakeSnapshot()
    {
        var copy = (WorldData)MemberwiseClone();
        copy._countriesByKey = [];
        copy._playersByKey = [];
        copy._countryOwnersByKey = [];
        copy.Difficulty = Difficulty?.Copy();
        copy.AllCountries = AllCountries.CopyAll();
        copy.Player = Player?.Copy();
        copy.AIPlayers = AIPlayers.CopyAll();
        copy.PlayersColorsContainer = PlayersColorsContainer?.Copy();
        copy.WorldEvents = WorldEvents?.Copy();
        copy.PlannedAttacks = PlannedAttacks.CopyAll();
        copy.LostCountries = LostCountries.CopyAll();
        copy.ShakenArmies = ShakenArmies.CopyAll();
        copy.BoughtPeaces = BoughtPeaces.CopyAll();
        copy.Revenges = Revenges.CopyAll();
        copy.Conquerors = Conquerors?.ToList();
        copy.Said = new(Said);
        copy.NewOwnerTruces = new(NewOwnerTruces);
        copy.RestingCountries = new(RestingCountries);
        copy.Truces = new(Truces);
        copy.Courage = new(Courage);
        copy.HomesOfBeaten = [.. HomesOfBeaten];
        copy.UnusualDrills = new(UnusualDrills);
        copy.TrigeredTimedEvents = [.. TrigeredTimedEvents];
        copy.PaidRewards = new(PaidRewards);
        copy.Lesson = Lesson?.Copy();
        copy.CountryManagersWorldSaveData = CountryManagersWorldSaveData?.Copy();
        return copy;
    }
}

/// <summary>An attack that a computer player has chosen to make.</summary>
public sealed class PlannedAttackData : ISavedRecord<PlannedAttackData>
{
    public string AttackerKey { get; set; } = "";
    public string TargetKey { get; set; } = "";

    /// <summary>From 0 on it may begin.</summary>
    public float SecondsLeft { get; set; }

    /// <summary>Whether the player at this computer knows of it.</summary>
    public bool IsPlayerWarned { get; set; }

    public AttackReason Reason { get; set; }

    /// <summary>Which threat to the player it is: each is put in other words than the one before.</summary>
    public int Number { get; set; }

    /// <summary>How many times his own power joins the attacker at home until he marches, for whoever comes there before him.</summary>
    public float Readiness { get; set; }

    /// <summary>The part of his army that marches. The strongest keep most of it at home.</summary>
    public float Share { get; set; } = 1;

    /// <summary>Those who wait at home.</summary>
    public Followers Followers { get; set; }

    /// <summary>How many there are with them, in times of those who march at first.</summary>
    public float AllWithFollowers { get; set; } = 1.5f;

    [JsonIgnore]
    public float ShareWithFollowers => AllWithFollowers * Share;

    /// <summary>Whether the player has to reckon with them.</summary>
    [JsonIgnore]
    public bool MayGrow => Followers is Followers.Idle or Followers.Coming;

    /// <summary>What a victory over the attacker's home cost the player when the attack was announced. 0 where nobody has asked, or no money helped.</summary>
    public double PriceOfHome { get; set; }

    /// <summary>What it costs once he has failed. None as long as nobody has asked.</summary>
    public double? PriceOfRout { get; set; }

    /// <summary>Whether the player has paid soldiers for the friend whom it is aimed at.</summary>
    public bool IsFriendHelped { get; set; }

    /// <summary>What it took to withstand him when he was announced.</summary>
    public double PriceOfDefence { get; set; }

    public PlannedAttackData Copy() => (PlannedAttackData)MemberwiseClone();
}

/// <summary>Whether somebody who attacks the player sends more soldiers a moment before the battle. The player knows that he may, and not that he will.</summary>
public enum Followers
{
    None = 0,
    Idle = 1,
    Coming = 2,
    Here = 3,
}

/// <summary>What has led a computer player to this country of all countries.</summary>
public enum AttackReason
{
    Unknown = 0,

    /// <summary>None beside him costs him fewer soldiers.</summary>
    Weakness = 1,

    /// <summary>Its owner holds more countries than others.</summary>
    Envy = 2,

    /// <summary>He dislikes its owner.</summary>
    Grudge = 3,

    /// <summary>It lies beside his own.</summary>
    Closeness = 4,

    /// <summary>It earns its owner more than others.</summary>
    Riches = 5,

    /// <summary>It is a friend of the player, who has nothing else to lose.</summary>
    Friendship = 6,

    /// <summary>He is a great power, and the player has become one.</summary>
    Greatness = 7,

    /// <summary>Somebody else comes for the player, too.</summary>
    Company = 8,

    /// <summary>The player has paid him to stay at home, and the time is over.</summary>
    Payment = 9,

    /// <summary>He thinks that its owner would hardly miss it.</summary>
    Smallness = 10,

    /// <summary>It is among the best that its owner has.</summary>
    Splendour = 11,

    /// <summary>He has taken one from the player before, and nobody has answered.</summary>
    Success = 12,

    /// <summary>The player has taken it from him.</summary>
    Revenge = 13,
}

/// <summary>An army that has failed at the gates of the player, or has seen his rocket. For a while, only a part of it dares to fight.</summary>
public sealed class ShakenArmyData : ISavedRecord<ShakenArmyData>
{
    public string CountryKey { get; set; } = "";

    public float Part { get; set; } = 1;

    /// <summary>In the time of the world.</summary>
    public double EndsAt { get; set; }

    public ShakenArmyData Copy() => (ShakenArmyData)MemberwiseClone();
}

/// <summary>A country that was taken from the player in a war.</summary>
public sealed class LostCountryData : ISavedRecord<LostCountryData>
{
    public string CountryKey { get; set; } = "";

    /// <summary>The home of whoever has taken it.</summary>
    public string WinnerKey { get; set; } = "";

    /// <summary>What the player has lost with it each second.</summary>
    public double Income { get; set; }

    /// <summary>Until when nobody joins the soldiers who stay there, in the time of the world.</summary>
    public double EndsAt { get; set; }

    /// <summary>His factories, which stand still as long.</summary>
    public PlayerProductionsData? Productions { get; set; }

    public LostCountryData Copy()
    {
        var copy = (LostCountryData)MemberwiseClone();
        copy.Productions = Productions?.Copy();
        return copy;
    }
}

/// <summary>An attacker whom the player has paid to stay at home.</summary>
public sealed class BoughtPeaceData : ISavedRecord<BoughtPeaceData>
{
    public string AttackerKey { get; set; } = "";

    /// <summary>For which he comes again. Empty when he has done it.</summary>
    public string TargetKey { get; set; } = "";

    /// <summary>In the time of the world.</summary>
    public double EndsAt { get; set; }

    /// <summary>How often he was paid.</summary>
    public int Times { get; set; }

    public BoughtPeaceData Copy() => (BoughtPeaceData)MemberwiseClone();
}

/// <summary>A country that the player has taken from somebody who wants it back.</summary>
public sealed class RevengeData : ISavedRecord<RevengeData>
{
    public string AttackerKey { get; set; } = "";
    public string TargetKey { get; set; } = "";

    /// <summary>In the time of the world.</summary>
    public double EndsAt { get; set; }

    public RevengeData Copy() => (RevengeData)MemberwiseClone();
}

/// <summary>How far the player has come in a lesson, so that he goes on there when he comes back.</summary>
public sealed class LessonData : ISavedRecord<LessonData>
{
    public TutorialType Type { get; set; }

    /// <summary>The number of his step, from 0 on.</summary>
    public int Step { get; set; }

    /// <summary>The neighbour that he explores and attacks in it.</summary>
    public string TargetKey { get; set; } = "";

    public LessonData Copy() => (LessonData)MemberwiseClone();
}

/// <summary>How hard a world is.</summary>
public sealed class GameWorldDifficultyData : ISavedRecord<GameWorldDifficultyData>
{
    public string DifficultyKey { get; set; } = "";

    public GameWorldDifficultyData Copy() => (GameWorldDifficultyData)MemberwiseClone();
}

/// <summary>The colours that computer players get, one after the other.</summary>
public sealed class WorldPlayersColorsData : ISavedRecord<WorldPlayersColorsData>
{
    public List<PlayerColorData> Colors { get; set; } = [];

    /// <summary>The colour that the next player gets.</summary>
    public int TargetGetColorIndex { get; set; }

    /// <summary>When all have been given away, they begin anew.</summary>
    /// <returns>None when there are no colours at all.</returns>
    public PlayerColorData? GetColor()
    {
        if (Colors.Count == 0)
            return null;

        if (TargetGetColorIndex < 0 || TargetGetColorIndex >= Colors.Count)
            TargetGetColorIndex = 0;

        return Colors[TargetGetColorIndex++];
    }

    public void RemoveColor(string hex)
    {
        var index = Colors.FindIndex(colour => colour.Hex == hex);
        if (index >= 0)
            Colors.RemoveAt(index);
    }

    public WorldPlayersColorsData Copy() => new() { Colors = Colors.CopyAll(), TargetGetColorIndex = TargetGetColorIndex };
}
