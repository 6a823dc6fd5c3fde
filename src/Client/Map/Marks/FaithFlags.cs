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
    private const int MostInFrame = 6;

    private readonly Dictionary<PlayerCountryData, List<FaithFlag>> _flags = [];

    /// <summary>Painted since their flags were placed.</summary>
    private readonly HashSet<PlayerCountryData> _old = [];
    private readonly SceneObject _marks = new();
    [Service] private IWorldMapLayersManager _layers;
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

    // Those of land that isn't in view wait.
    protected override void EachFrame()
    {
        if (_old.Count == 0 || !_marks.Active)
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
            flags.Add(flag = new FaithFlag(WorldMap.World.FindByKey(country.Key)!, faith, picture));
            _marks.Add(flag);
        }

        flag.Land = land;
        if (!flag.IsWanted)
            flag.Show();
    }
}

/// <summary>The round flag of a faith on its land, where that is large enough. On small land it is smaller.</summary>
public sealed class FaithFlag : MapMark
{
    /// <summary>Units of the screen. The round edge reaches a little beyond the cloth.</summary>
    private const float Diameter = 26;
    private const float Edge = 4;

    /// <summary>The least land around its middle, as a multiple of its size.</summary>
    private const float LeastRoom = 0.6f;

    /// <summary>The smallest scale at which flags are still told apart.</summary>
    private const float LeastScale = 0.7f;

    private readonly Picture? _flag;

    public FaithFlag(MapCountry country, PlayerData faith, Picture? flag)
    {
        (Country, Faith, _flag) = (country, faith, flag);
        (Width, Height, Rank) = (Diameter, Diameter, MapRank.Last);
        OtherPivots = [new(0.5f, 1.3f), new(0.5f, -0.3f), new(1.3f, 0.5f), new(-0.3f, 0.5f)];
    }

    public PlayerData Faith { get; }

    public FaithLand Land
    {
        get;
        set
        {
            if (field == value)
                return;

            (field, Place) = (value, value.Place);
            MeasureAgain();
        }
    }

    protected internal override float ScaleAt(float unit) => Math.Clamp(Land.Room * unit / (LeastRoom * Diameter), LeastScale, 1);

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall) =>
        (Vector2.Distance(pivot, new Vector2(0.5f)) + LeastRoom) * Diameter * ScaleAt(unit) <= Land.Room * unit;

    protected override void Paint(Painter painter) =>
        NameLook.DrawFaith(painter.Canvas, _flag, SKRect.Inflate(SKRect.Create(Diameter, Diameter), -Edge, -Edge));
}
