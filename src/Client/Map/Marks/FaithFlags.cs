using System.Numerics;
using Client.Map.Layers;
using Engine.Display;
using Engine.Objects;
using Foundation.Services;
using Foundation.Values;
using Game.Influence;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>On the map of faiths, tells from near whose faith it is that a part of a country follows, but not the rest.</summary>
public sealed partial class FaithFlags : BaseWorldMapView
{
    /// <summary>Countries whose flags are placed in one frame: each search takes a part of a millisecond.</summary>
    private const int MostInFrame = 2;

    private readonly Dictionary<PlayerCountryData, List<FaithFlag>> _flags = [];

    /// <summary>Painted since their flags were placed.</summary>
    private readonly HashSet<PlayerCountryData> _old = [];
    private readonly SceneObject _marks = new();
    [Service] private IWorldMapLayersManager _layers;
    [Service] private IWorldShereOfInfluenceCountriesProvincesHandler _provinces;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private Stage _stage;
    private IWorldMapSpheresOfInfluenceSpreadLayerView _faiths = null!;

    public override void Init()
    {
        WorldMap.Add(_marks);
        _faiths = _layers.GetWorldMapSpheresOfInfluenceSpreadLayerView(SphereOfInfluenceType.Religion)!;
        _faiths.OnPaintedCountry += Note;
        _layers.OnChangedWorldMapLayer += ShowLayer;
        ShowLayer(_layers.CurrentShowWorldMapLayer);
    }

    // From afar they are hidden, and so are those of land that isn't in view.
    protected override void EachFrame()
    {
        if (_old.Count == 0 || !_marks.Active || WorldMap.Camera.Zoom > WorldMapSpheresOfInfluenceSpreadLayerView.Far)
            return;

        var (view, left) = (MapRect.At(WorldMap.Camera.Centre, _stage.Size * WorldMap.Camera.UnitsPerPoint), MostInFrame);
        foreach (var country in _old)
        {
            if (WorldMap.World.FindByKey(country.Key)?.Bounds.Overlaps(view) != true)
                continue;

            _old.Remove(country);
            Update(country);
            if (--left == 0)
                return;
        }
    }

    protected override void WhenDestroyed()
    {
        _faiths?.OnPaintedCountry -= Note;
        _layers.OnChangedWorldMapLayer -= ShowLayer;
    }

    private void ShowLayer(WorldMapLayer layer) => _marks.Active = layer == _faiths.GetWorldMapLayer();

    private void Note(PlayerCountryData country) => _old.Add(country);

    private void Update(PlayerCountryData country)
    {
        if (!_flags.TryGetValue(country, out var flags))
            _flags[country] = flags = [];

        // The leading faith has its flag beside the name of the country, if that stands on its land. Others may have left for good.
        var leader = _faiths.FindLeader(country);
        if (leader?.BaseCountryKey != country.Key && !_faiths.IsLeaderBelowName(country))
            leader = null;

        foreach (var flag in flags)
            if (flag.IsWanted && (flag.Faith == leader || !_faiths.IsSeen(flag.Faith, country)))
                flag.Hide();

        foreach (var sphere in country.SpheresOfInfluence.Religions)
            if (_players.GetPlayerData(sphere.OwnerKey) is { } faith && faith != leader && _faiths.IsSeen(faith, country))
                Show(faith, country, flags);
    }

    private void Show(PlayerData faith, PlayerCountryData country, List<FaithFlag> flags)
    {
        var flag = flags.Find(flag => flag.Faith == faith);
        if (flag is null)
        {
            var picture = _countries.GetCountryGameData(faith.BaseCountryKey)?.Flag;
            flags.Add(flag = new FaithFlag(WorldMap.World, WorldMap.World.FindByKey(country.Key)!, faith, picture));
            _marks.Add(flag);
        }

        flag.StandOn(_provinces.GetCountryProvincesByPlayerOwnerKey(country.Key, faith.Key)
            .ConvertAll(province => WorldMap.World.Provinces[province.WorldProvinceIndex]));
    }
}

/// <summary>The round flag of a faith, in the middle of the provinces that follow it, where these are large enough.</summary>
public sealed class FaithFlag : MapMark
{
    /// <summary>Units of the screen. The round edge reaches a little beyond the cloth.</summary>
    private const float Diameter = 26;
    private const float Edge = 4;

    /// <summary>The least land around its middle, as a multiple of its size.</summary>
    private const float LeastRoom = 0.65f;

    private readonly WorldMap _map;
    private readonly Picture? _flag;
    private List<MapProvince> _land = [];

    /// <summary>Units of the map from its place to the edge of its land.</summary>
    private float _room;

    public FaithFlag(WorldMap map, MapCountry country, PlayerData faith, Picture? flag)
    {
        (_map, Country, Faith, _flag) = (map, country, faith, flag);
        (Width, Height, Rank, Zooms) = (Diameter, Diameter, MapRank.Last, (0, WorldMapSpheresOfInfluenceSpreadLayerView.Far));
        OtherPivots = [new(0.5f, 1.3f), new(0.5f, -0.3f), new(1.3f, 0.5f), new(-0.3f, 0.5f)];
    }

    public PlayerData Faith { get; }

    /// <param name="land">All provinces that follow the faith in this country.</param>
    public void StandOn(List<MapProvince> land)
    {
        if (!_land.SequenceEqual(land))
        {
            _land = land;
            (Place, _room) = FindMiddle();
            MeasureAgain();
        }

        if (!IsWanted)
            Show();
    }

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall) =>
        (Vector2.Distance(pivot, new Vector2(0.5f)) + LeastRoom) * Diameter < _room * unit;

    protected override void Paint(Painter painter) =>
        NameLook.DrawFaith(painter.Canvas, _flag, SKRect.Inflate(SKRect.Create(Diameter, Diameter), -Edge, -Edge));

    /// <returns>The place that is farthest from all other land and water, and how far that is.</returns>
    private (Vector2 Place, float Room) FindMiddle()
    {
        const int columns = 16;
        const int rows = 12;
        var bounds = _land.Aggregate(MapRect.Empty, static (all, province) => all.Union(province.Bounds));

        // The outermost places lie beyond its edges.
        bounds = bounds.Grown(Math.Max(bounds.Width, bounds.Height) / columns);
        Span<Vector2> inside = stackalloc Vector2[columns * rows];
        Span<Vector2> outside = stackalloc Vector2[columns * rows];
        var (own, others) = (0, 0);
        for (var i = 0; i < columns * rows; i++)
        {
            var place = bounds.PlaceAt(i, columns, rows);
            if (_map.ProvinceAt(place) is { } province && _land.Contains(province))
                inside[own++] = place;
            else
                outside[others++] = place;
        }

        var (middle, most) = (bounds.Center, 0f);
        foreach (var place in inside[..own])
        {
            var nearest = float.MaxValue;
            foreach (var other in outside[..others])
                nearest = Math.Min(nearest, Vector2.DistanceSquared(place, other));

            if (nearest > most)
                (middle, most) = (place, nearest);
        }

        return (middle, MathF.Sqrt(most));
    }
}
