using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Foundation.Services;
using Geography;

namespace Client.Map.Input;

/// <summary>
/// Finds the country under the pointer, and reports clicks on the map, in a pause as well. A name counts as its country, also where it lies
/// on a neighbour or on the sea.
/// </summary>
public sealed partial class MapPointer : Component, IPressTarget
{
    [Service] private Pointer _pointer;
    private Vector2 _place = new(float.NaN);

    public event Action<MapRegion>? OnCountryEnter;

    public event Action<MapRegion>? OnCountryExit;

    /// <summary>Comes right after <see cref="OnMapClick"/> where the click met a country.</summary>
    public event Action<MapRegion, PointerButton>? OnCountryClick;

    /// <summary>On land and sea. Open menus close by it.</summary>
    public event Action<Vector2, PointerButton>? OnMapClick;

    public event Action<Vector2>? OnPointerMove;

    public required GameMap Map { get; init; }

    /// <summary>The land under the pointer; null over water, and where something covers the map.</summary>
    public MapRegion? Region { get; private set; }

    public MapCountry? Country => Region?.Country;

    /// <summary>Whether nothing lies between the pointer and the map.</summary>
    public bool IsOnMap => _pointer.Touched == Map.Ground;

    /// <summary>For what lies over the map and stands for a country.</summary>
    public void Click(MapCountry country, PointerButton button) => OnCountryClick?.Invoke(country.MainRegion, button);

    void IPressTarget.Clicked(Pointer pointer)
    {
        // A click on a mark or a panel over the map isn't one on the map itself.
        if (!IsOnMap)
            return;

        var place = Map.Camera.ToMap(pointer.Position);
        OnMapClick?.Invoke(place, pointer.Button);
        if (Find(place) is { } region)
            OnCountryClick?.Invoke(region, pointer.Button);
    }

    protected override void EachFrame()
    {
        if (!IsOnMap)
        {
            Enter(null);
            _place = new Vector2(float.NaN);
            return;
        }

        var place = Map.Camera.ToMap(_pointer.Position);
        if (place == _place || _pointer.IsDragging)
            return;

        _place = place;
        Enter(Find(place));
        OnPointerMove?.Invoke(place);
    }

    protected override void WhenDisabled() => Enter(null);

    private MapRegion? Find(Vector2 place)
    {
        var region = Region?.Contains(place) == true ? Region : Map.World.RegionAt(place);
        return Map.Room.CountryNamedAt(place) is { } named && named != region?.Country ? named.MainRegion : region;
    }

    private void Enter(MapRegion? region)
    {
        var before = Region;
        Region = region;
        if (before?.Country == region?.Country)
            return;

        if (before is not null)
            OnCountryExit?.Invoke(before);

        if (region is not null)
            OnCountryEnter?.Invoke(region);
    }
}
