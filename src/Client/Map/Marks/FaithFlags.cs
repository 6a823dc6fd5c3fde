using System.Numerics;
using Client.Map.Layers;
using Client.Map.Names;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Influence;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>
/// On the map of faiths, tells whose colour a country has where its name has no room to say it, and from near also that of a part with
/// another faith than the rest.
/// </summary>
public sealed partial class FaithFlags : BaseWorldMapView
{
    /// <summary>Countries whose flags are placed in one frame: each search takes a part of a millisecond.</summary>
    private const int MostInFrame = 6;

    private readonly Dictionary<PlayerCountryData, List<FaithFlag>> _flags = [];

    /// <summary>Painted since their flags were placed.</summary>
    private readonly HashSet<PlayerCountryData> _old = [];
    private readonly SceneObject _marks = new();
    [Service] private IWorldMapLayersManager _layers;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private WorldMapLabelsView _names;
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

    // Those of land that isn't in view wait.
    protected override void EachFrame()
    {
        if (!_marks.Active)
            return;

        foreach (var flags in _flags.Values)
            foreach (var flag in flags)
                flag.MakeRoomForName();

        if (_old.Count == 0)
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

        // Some may have left for good.
        foreach (var flag in flags)
            if (flag.IsWanted && _faiths.FindLand(flag.Faith, country) is null)
                flag.Hide();

        foreach (var sphere in country.SpheresOfInfluence.Religions)
            if (_players.GetPlayerData(sphere.OwnerKey) is { } faith && _faiths.FindLand(faith, country) is { } land)
                Show(faith, country, flags, land);
    }

    private void Show(PlayerData faith, PlayerCountryData country, List<FaithFlag> flags, FaithLand land)
    {
        var flag = flags.Find(flag => flag.Faith == faith);
        if (flag is null)
        {
            var picture = _countries.GetCountryGameData(faith.BaseCountryKey)?.Flag;
            flags.Add(flag = new FaithFlag(WorldMap.World.FindByKey(country.Key)!, faith, picture, _names.GetCountryLabel(country.Key)));
            _marks.Add(flag);
        }

        flag.UsualLand = land;
        if (!flag.IsWanted)
            flag.Show();
    }
}

/// <summary>The round flag of a faith on its land, where that is large enough. On small land it is smaller.</summary>
public sealed class FaithFlag : PointingMark
{
    /// <summary>Units of the screen. The round edge reaches a little beyond the cloth.</summary>
    private const float Diameter = 26;
    private const float Edge = 4;

    /// <summary>The least land around its middle, as a multiple of its size.</summary>
    private const float LeastRoom = 0.5f;
    private const float LeastRoomElsewhere = 0.75f;

    /// <summary>The smallest scale at which flags are still told apart.</summary>
    private const float LeastScale = 0.66f;

    /// <summary>Where land has no room, it stands in the water around, so many units of the screen away: the nearest first.</summary>
    private static readonly float[] WaysToWater = [22, 28, 34, 40];
    private const int Directions = 16;
    private const float ScaleAtSea = 0.85f;

    /// <summary>Units of the screen. Who looks at the whole world doesn't see smaller land.</summary>
    private const float LeastLandAtSea = 6;
    private const float Stem = 1.5f;

    private readonly CountryName? _name;

    public FaithFlag(MapCountry country, PlayerData faith, Picture? flag, CountryName? name)
    {
        (Country, Faith, Rank, _name) = (country, faith, MapRank.Last, name);
        (Content, Small) = (new Cloth(flag, Diameter), new Cloth(flag, Diameter * LeastScale));
        OtherPivots = [new(0.5f, 1.3f), new(0.5f, -0.3f), new(1.3f, 0.5f), new(-0.3f, 0.5f)];
    }

    public PlayerData Faith { get; }

    public FaithLand UsualLand
    {
        get;
        set
        {
            if (field != value)
                Land = field = value;
        }
    }

    protected internal override bool CanMove => UsualLand.IsNamed;

    private FaithLand Land
    {
        get;
        set
        {
            if (field == value)
                return;

            (field, Place, StandsForName, IsElsewhere) = (value, value.Place, value.IsNamed, value != UsualLand);
            MeasureAgain();
        }
    }

    protected override bool IsPointing => Land.IsAtSea;

    protected override SKPoint Tip => new(
        Size.X / 2 + (UsualLand.Place.X - Place.X) / LocalScale.X, Size.Y / 2 - (UsualLand.Place.Y - Place.Y) / LocalScale.Y);

    /// <summary>Goes back to its usual place when the name is seen, which tells the same.</summary>
    public void MakeRoomForName()
    {
        if (IsElsewhere && _name?.Active == true)
            Land = UsualLand;
    }

    protected internal override bool CanBeSeenIn(in MapRect view, float unit) => _name?.Active != true && base.CanBeSeenIn(view, unit);

    protected internal override bool Move(float unit, FreeRoom room, bool isSeen)
    {
        var (before, size, map) = (Land, new Vector2(Diameter * LeastScale / unit), GetInParents<GameMap>()!.World);
        if (room.HasUsual(MapRect.At(UsualLand.Place, size)))
            Land = UsualLand;
        else if (!isSeen)
        {
            var land = FaithLand.Find(map, Country!, place => room.Has(MapRect.At(place, size)));
            if (land.Room > LeastRoomElsewhere * size.X)
                Land = land;
            else if (MathF.Sqrt(Country!.MainRegion.Area) * unit > LeastLandAtSea && FindWater(map, unit, room, size) is { } water)
                Land = new FaithLand(water, size.X, IsNamed: true, IsAtSea: true);
        }

        return Land != before;
    }

    protected internal override float ScaleAt(float unit) =>
        Land.IsAtSea ? ScaleAtSea : Math.Clamp(Land.Room * unit / (LeastRoom * Diameter), LeastScale, 1);

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall) =>
        (Vector2.Distance(pivot, new Vector2(0.5f)) + LeastRoom) * Diameter * (isSmall ? LeastScale : ScaleAt(unit)) <= Land.Room * unit;

    /// <returns>A free place to which the line crosses no other country, and no mark.</returns>
    private Vector2? FindWater(WorldMap map, float unit, FreeRoom room, Vector2 size)
    {
        const int parts = 3;
        const int steps = 6;
        foreach (var way in WaysToWater)
        {
            for (var i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                var place = UsualLand.Place + new Vector2(cos, sin) * way / unit;
                var area = MapRect.At(place, size);
                if (room.Has(area)
                    && Enumerable.Range(0, parts * parts).All(part => map.IsWater(area.PlaceAt(part, parts, parts)))
                    && Enumerable.Range(1, steps).All(step => IsFree(Vector2.Lerp(UsualLand.Place, place, (float)step / steps))))
                    return place;
            }
        }

        return null;

        bool IsFree(Vector2 place) =>
            map.CountryAt(place) == Country || (map.IsWater(place) && room.Has(MapRect.At(place, new Vector2(Stem / unit))));
    }

    private sealed class Cloth : Widget
    {
        private readonly Picture? _flag;

        public Cloth(Picture? flag, float diameter) => (_flag, Width, Height) = (flag, diameter, diameter);

        protected override void Paint(Painter painter) => NameLook.DrawFaith(
            painter.Canvas, _flag, SKRect.Inflate(SKRect.Create(Size.X, Size.Y), -Edge * Size.X / Diameter, -Edge * Size.Y / Diameter));
    }
}
