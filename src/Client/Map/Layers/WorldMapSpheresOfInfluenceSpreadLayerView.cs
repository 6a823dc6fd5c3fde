using Client.Map.Ground;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Influence;
using Game.World.Records;
using Geography;

namespace Client.Map.Layers;

/// <summary>A layer that shows how far one kind of influence has spread in each country.</summary>
public interface IWorldMapSpheresOfInfluenceSpreadLayerView : ICountriesWorldMapLayerView
{
    /// <summary>Raised when a country may have got another colour.</summary>
    event Action<PlayerCountryData>? OnPaintedCountry;

    SphereOfInfluenceType TargerSpheresOfInfluenceType { get; }

    /// <returns>The player whose faith colours a country; null where too few people follow any.</returns>
    PlayerData? FindLeader(PlayerCountryData country);

    /// <returns>Whether a part of the country has the colour of that faith.</returns>
    bool IsSeen(PlayerData faith, PlayerCountryData country);

    /// <returns>Whether the country clearly has the colour of its leading faith where its name usually stands.</returns>
    bool IsLeaderBelowName(PlayerCountryData country);

    /// <returns>
    /// Where the flag of a faith tells whose land it is; null where the land doesn't have its colour, or is that of the player, who knows it.
    /// </returns>
    FaithLand? FindLand(PlayerData faith, PlayerCountryData country);

    /// <summary>How the land of a faith is painted: the deeper, the more followers.</summary>
    /// <param name="faith">Null where too few people follow any.</param>
    /// <param name="share">Of the people there who follow it, from 0 to 1.</param>
    Colour ColourOf(PlayerData? faith, float share);
}

/// <summary>
/// The map of faiths: each fills as large a share of a known country's provinces as of its people. All others stay pale, with a breath of the
/// colour of the faith that leads there. While the map is hidden, it only notes which countries have changed.
/// </summary>
public sealed partial class WorldMapSpheresOfInfluenceSpreadLayerView
    : BaseCountriesWorldMapLayerView, IWorldMapSpheresOfInfluenceSpreadLayerView
{
    /// <summary>From this zoom on, a faith has one tone in all of a country: large provinces would look like broken tiles.</summary>
    public const float Far = 0.1f;

    /// <summary>Where nobody has won the people yet. Darker than on the map of rulers, so that faiths stand out.</summary>
    public static readonly Colour Land = Theme.KnownLand.Towards(Theme.UnknownLand, 0.2f);

    /// <summary>How much of its colour a faith has where nearly nobody follows it yet.</summary>
    private const float Palest = 0.2f;

    /// <summary>The share of the people from which on it has all of its colour.</summary>
    private const float Most = 0.6f;

    /// <summary>Shades between the two. More can't be told apart, and each would be painted.</summary>
    private const float Steps = 8;

    /// <summary>Shares of a country's people: up to there a faith isn't seen, and from afar no flag tells whose pale tint a land has.</summary>
    private const float Least = 0.01f;
    private const float LeastToName = 0.05f;

    /// <summary>How firmly a province follows a faith whose flag stands there, or else as a share of the firmest one.</summary>
    private const float LeastOnLand = 0.5f;

    /// <summary>From this zoom on, the player's home glows in the colour of his faith, of which else only a speck would be left.</summary>
    private const float FarFromHome = 0.3f;

    /// <summary>The player finds his home from afar, and also where his own faith doesn't give it its colour.</summary>
    private static readonly OutlineStyle HomeLine = new() { Colour = Theme.Gold, Width = 0.06f, Glow = 16 };

    private readonly HashSet<PlayerCountryData> _old = [];

    /// <summary>The places of flags for countries that have one faith, once known.</summary>
    private readonly Dictionary<MapCountry, FaithLand> _wholeLands = [];
    [Service] private IWorldCountriesProvinciesView _provinces;
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;
    [Service] private IWorldShereOfInfluenceCountriesProvincesHandler _faiths;
    private IWorldSphereOfInfluenceManager? _manager;
    private FaithColours? _colours;
    private CountryOutline? _home;
    private bool _isFar;
    private bool _isHomeLost;

    public event Action<PlayerCountryData>? OnPaintedCountry;

    public required SphereOfInfluenceType TargerSpheresOfInfluenceType { get; init; }

    public PlayerData? FindLeader(PlayerCountryData country)
    {
        var (leader, most) = (default(string), 0);
        foreach (var sphere in _manager?.GetTargetCountrySpheresOfInfluence(country) ?? [])
        {
            if (sphere.CountFollowers > most && IsDrawn(sphere.OwnerKey, country))
                (leader, most) = (sphere.OwnerKey, sphere.CountFollowers);
        }

        return WorldPlayersManager.GetPlayerData(leader);
    }

    public bool IsSeen(PlayerData faith, PlayerCountryData country) => IsSeen(faith, country, FindLeader(country));

    public bool IsLeaderBelowName(PlayerCountryData country)
    {
        if (FindLeader(country) is not { } leader
            || WorldMap.World.FindByKey(country.Key) is not { } land
            || WorldMap.World.ProvinceAt(land.LabelPlace.Position) is not { } below)
            return true;

        foreach (ref readonly var province in _faiths.GetCountryProvinces(country.Key))
            if (province.WorldProvinceIndex == below.WorldIndex)
                return !_isFar
                    ? province.PlayerOwnerKey == leader.Key && province.SpreadValue > LeastOnLand
                    : IsClear(leader, country)
                        && (WorldPlayersManager.GetPlayerData(province.PlayerOwnerKey) is not { } faith
                            || faith == leader
                            || !IsSeen(faith, country, leader));

        return true;
    }

    public FaithLand? FindLand(PlayerData faith, PlayerCountryData country)
    {
        var leader = FindLeader(country);
        if (!WorldPlayersManager.GetMyPlayerData().Knows(country.Key) || !IsSeen(faith, country, leader))
            return null;

        if (faith != leader)
            return FindProvinces(faith, country);

        if (faith == WorldPlayersManager.GetMyPlayerData() || WorldMap.World.FindByKey(country.Key) is not { } land)
            return null;

        if (!IsLeaderBelowName(country))
            return _isFar && !IsClear(faith, country) ? null : FindProvinces(faith, country);

        if (!_wholeLands.TryGetValue(land, out var whole))
            _wholeLands[land] = whole = FaithLand.Find(WorldMap.World, land);

        return whole;
    }

    public Colour ColourOf(PlayerData? faith, float share)
    {
        var land = GetDefaultCountryFillColor();
        if (WorldMap.World.FindByKey(faith?.BaseCountryKey ?? "") is not { } home || _colours?.Of(home) is not { } colour)
            return land;

        var strength = MathF.Round(Math.Clamp(share / Most, 0, 1) * Steps) / Steps;
        return land.Towards(colour, Palest + (1 - Palest) * strength);
    }

    public override void Init()
    {
        _manager = _spheres.GetWorldSphereOfInfluenceManager(TargerSpheresOfInfluenceType);
        _manager?.OnUpdatedSphereOfInfluenceFollowersInCountry += Note;
        PrepareColours();
        UpdateView();
    }

    public override WorldMapLayer GetWorldMapLayer() => (WorldMapLayer)TargerSpheresOfInfluenceType;

    public override void Show()
    {
        base.Show();

        PrepareColours();
        _colours?.Choose(FindFaiths().ToLookup(static faith => faith.Home, static faith => faith.Land));
        UpdateView();
        Paint();
        _provinces.ShowCountriesProvinciesSurfaces();
    }

    public override void Hide()
    {
        base.Hide();
        _home?.IsShown = false;
    }

    public override void UpdateView() => WorldCountriesManager.GetAllWorldCountriesData().ForEach(UpdateWorldMapCountry);

    public override void UpdateWorldMapCountry(PlayerCountryData? country)
    {
        if (country is not null)
            _old.Add(country);
    }

    protected override Colour GetDefaultCountryFillColor() => Land;

    protected override void EachFrame()
    {
        if (!IsShowed)
            return;

        if (_isFar != WorldMap.Camera.Zoom > Far)
            UpdateView();

        if (_old.Count > 0)
            Paint();

        _home?.IsShown = WorldMap.Room is { IsCleared: false, IsBattlefield: false }
            && (_isHomeLost || WorldMap.Camera.Zoom > FarFromHome);
    }

    protected override void WhenDestroyed() => _manager?.OnUpdatedSphereOfInfluenceFollowersInCountry -= Note;

    private void Note(
        IWorldSphereOfInfluenceManager manager,
        PlayerCountryData country,
        PlayerCountrySphereOfInfluenceData sphere,
        int before,
        int now) =>
        _old.Add(country);

    /// <summary>Already while the world is made, since it takes long.</summary>
    private void PrepareColours()
    {
        var me = WorldPlayersManager.GetMyPlayerData();
        if (_colours?.Player != ColourOf(me.Color) && WorldMap.World.FindByKey(me.BaseCountryKey) is { } home)
            _colours = new FaithColours(WorldMap.World, home, ColourOf(me.Color));
    }

    /// <returns>Each land that the player knows, with the homes of the faiths that are seen there from near, wherever the camera is.</returns>
    private IEnumerable<(MapCountry Home, MapCountry Land)> FindFaiths()
    {
        foreach (var country in WorldCountriesManager.GetAllWorldCountriesData())
        {
            if (!WorldPlayersManager.GetMyPlayerData().Knows(country.Key) || WorldMap.World.FindByKey(country.Key) is not { } land)
                continue;

            foreach (var sphere in _manager?.GetTargetCountrySpheresOfInfluence(country) ?? [])
                if (WorldPlayersManager.GetPlayerData(sphere.OwnerKey) is { } faith
                    && WorldMap.World.FindByKey(faith.BaseCountryKey) is { } home
                    && IsDrawn(faith.Key, country))
                    yield return (home, land);
        }
    }

    private void Paint()
    {
        _isFar = WorldMap.Camera.Zoom > Far;
        var me = WorldPlayersManager.GetMyPlayerData();
        foreach (var country in _old)
        {
            if (CountriesDataManager.GetCountrySettingsDataByKey(country.Key) is not { Name: var name })
                continue;

            if (me.Knows(country.Key))
                Paint(country, name, me);
            else
                _provinces.SetCountryAllProvincesSurfaces(name, Theme.UnknownLand);

            OnPaintedCountry?.Invoke(country);
        }

        _old.Clear();
    }

    private void Paint(PlayerCountryData country, string name, PlayerData me)
    {
        var leader = FindLeader(country);
        var shareOfRest = leader is null ? 0 : _isFar ? ShareOf(leader.Key, country) : ShareOfRest(leader, country);
        var (owner, isSeen) = (default(PlayerData), false);
        foreach (ref readonly var province in _faiths.GetCountryProvinces(country.Key))
        {
            // Neighbouring provinces mostly have the same faith, so the last one is kept.
            if (province.PlayerOwnerKey != (owner?.Key ?? ""))
            {
                owner = WorldPlayersManager.GetPlayerData(province.PlayerOwnerKey);
                isSeen = owner is not null && (!_isFar || owner != leader) && IsSeen(owner, country, leader);
            }

            var (faith, share) = isSeen ? (owner, province.SpreadValue) : (leader, shareOfRest);
            _provinces.SetCountryProvinceSurface(name, province.WorldProvinceIndex, ColourOf(faith, share), NumberOf(faith));
        }

        if (country.Key == me.BaseCountryKey && WorldMap.World.FindByKey(country.Key) is { } home)
        {
            _home ??= WorldMap.Ground.AddOutline(home, HomeLine);
            var colour = leader == me ? ColourOf(me.Color) : HomeLine.Colour;
            if (_home.Colour != colour)
                (_home.IsShown, _home.Colour) = (false, colour);

            _isHomeLost = leader != me;
        }
    }

    /// <summary>
    /// A few followers of many faiths may hold a province each. Where a faith has won nearly everybody else, it lives there, too.
    /// </summary>
    private float ShareOfRest(PlayerData leader, PlayerCountryData country)
    {
        var provinces = _faiths.GetCountryProvinces(country.Key);
        var (left, others) = (ShareOf(leader.Key, country) * provinces.Length, 0);
        foreach (ref readonly var province in provinces)
        {
            if (province.PlayerOwnerKey == leader.Key)
                left -= province.SpreadValue;
            else
                others++;
        }

        return others == 0 ? 0 : Math.Clamp(left / others, 0, 1);
    }

    /// <summary>From afar, a single province would look like a hole. Only the player looks for his own.</summary>
    private bool IsSeen(PlayerData faith, PlayerCountryData country, PlayerData? leader) => faith == leader
        || ((!_isFar || faith == WorldPlayersManager.GetMyPlayerData())
            && IsDrawn(faith.Key, country)
            && _faiths.GetCountryProvincesByPlayerOwnerKey(country.Key, faith.Key).Count > 0);

    /// <summary>At home, the player also sees how his faith begins.</summary>
    private bool IsDrawn(string faith, PlayerCountryData country) =>
        ShareOf(faith, country) > Least
        || (WorldPlayersManager.GetMyPlayerData() is var me && faith == me.Key && country.Key == me.BaseCountryKey);

    /// <summary>Whether the land from afar has more than a breath of the faith's colour, so that a flag may tell whose it is.</summary>
    private bool IsClear(PlayerData leader, PlayerCountryData country) => ShareOf(leader.Key, country) > LeastToName;

    private FaithLand FindProvinces(PlayerData faith, PlayerCountryData country)
    {
        var provinces = _faiths.GetCountryProvincesByPlayerOwnerKey(country.Key, faith.Key);
        var firmest = provinces.Count == 0 ? 0 : provinces.Max(static province => province.SpreadValue);
        provinces.RemoveAll(province => province.SpreadValue < firmest * LeastOnLand);
        return FaithLand.Find(WorldMap.World, provinces.ConvertAll(province => WorldMap.World.Provinces[province.WorldProvinceIndex]));
    }

    private float ShareOf(string player, PlayerCountryData country) =>
        _manager?.GetCountrySpheresOfInfluenceFollowersNormalizedValue(country.Key, player) ?? 0;
}
