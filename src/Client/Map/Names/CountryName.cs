using System.Numerics;
using Client.Map.Marks;
using Client.Views.Facts;
using Engine.Display;
using Engine.Widgets;
using Geography;
using SkiaSharp;

namespace Client.Map.Names;

/// <summary>
/// The name of a country, written on its land. <see cref="NameRule"/> tells what stands with it and what happens where it has no room,
/// and <see cref="NameRoom"/> how much room there is.
/// </summary>
public sealed class CountryName : NameOnLand
{
    /// <summary>Heights of letters in pixels and in units of the screen: none are smaller than either.</summary>
    private const float SmallestPixels = 11;
    private const float Smallest = 13;

    /// <summary>Names grow with their country up to this height, then only by <see cref="GrowthOfLarge"/> of it.</summary>
    private const float Large = 21;
    private const float Largest = 60;
    private const float GrowthOfLarge = 0.4f;

    /// <summary>Square units of the map. From afar, such countries are named before the capitals beside them.</summary>
    private const float LargeLand = 70;

    /// <summary>
    /// The same for land whose name never stands in the sea. From afar, lakes that can't be seen leave it less room than there seems to be.
    /// </summary>
    private const float VastLand = 500;

    /// <summary>The smallest letters in a small window, where they take the most land.</summary>
    private const float SmallestInSmallWindow = 16.5f;

    /// <summary>The letters of the ruler's line, as a share of those of the name, and the most for small ones.</summary>
    private const float RulerSize = 0.6f;
    private const float LargestRuler = 0.8f;

    /// <summary>Their least height in units of the screen.</summary>
    private const float SmallestRuler = 12;

    /// <summary>Units of the screen around them that stay free of the place of the capital.</summary>
    private const float RoomForPin = 5;

    /// <summary>Units of the screen for each unit of the map, from which on friends have a sign. Allies and enemies always do.</summary>
    private const float NearFriends = 26;

    /// <summary>Places for a name whose usual one is taken.</summary>
    private static readonly Vector2[] Beside =
        [new(0.5f, 0), new(0.5f, 1), new(0.5f, -0.5f), new(0.5f, 1.5f), new(0.3f, 0), new(0.7f, 0), new(0.3f, 1), new(0.7f, 1)];

    private readonly GameMap _map;
    private readonly MapCountry _country;
    private readonly string _name;
    private readonly NameRoom _room;
    private readonly NamePicture _picture;

    /// <summary>Such as Greenland and Alaska, where its name stands while its usual land can't be seen.</summary>
    private readonly List<MapRegion> _otherLands;

    /// <summary>Its place on the colonies of the ruler, while it stands there.</summary>
    private MapLabelPlace? _landOfRealm;
    private (Vector2 Place, MapProvince? Province) _below;
    private Stage _stage = null!;
    private string _lines = "";

    /// <summary>The height of letters that fill the land, in units of the map.</summary>
    private float _fit;

    /// <summary>How it is written from the distance that was asked for last: the map asks many things about each.</summary>
    private (float Unit, float PixelsPerUnit, NameCompany Company, float Letters, bool CrossesBorders) _written;

    /// <summary>The ruler is named from so many units of the screen for each unit of the map. Other windows have other letters.</summary>
    private (float PixelsPerUnit, float Unit) _nearRuler;

    /// <param name="name">In the player's language.</param>
    /// <param name="land">Its place, if not the automatic one.</param>
    public CountryName(GameMap map, MapCountry country, string? name = null, MapLabelPlace? land = null, bool isHome = false)
    {
        (_map, _country, _name, Country, IsHome) = (map, country, name ?? country.Name, country, isHome);
        (AtDepth, StandsForCountry) = (MapDepth.Names, true);
        _otherLands = [.. country.Regions.Where(region => region != country.MainRegion && region.Area > LargeLand)];
        var usual = land ?? country.LabelPlace;
        _room = new NameRoom(map.World, country, usual, keepsMiddle: isHome);
        _picture = new NamePicture(size => NameFitting.Style(size, NameFitting.SpacingOn(country)));
        UsualLand = usual;
        if (IsTiny(country))
            Pivot = new Vector2(0.5f, -0.8f);
        else
            OtherPivots = [.. Beside.Where(IsOnLand)];
    }

    public bool IsOfLargeLand => _country.MainRegion.Area > LargeLand;

    /// <summary>
    /// His flag flies before the name, that of the player only from near. Where there is room, he is named above it.
    /// </summary>
    public CountryRuler? Ruler { get; set { if (field != value) { field = value; Fit(); } } }

    /// <summary>A friend or an enemy has a sign before the name.</summary>
    public Standing Standing { get; set { if (field != value) { field = value; Fit(); } } }

    /// <summary>The player's home: from afar, its pin says the name.</summary>
    public bool IsHome { get; }

    /// <summary>Whether it is written however small its land is.</summary>
    public bool IsAlwaysRead { get; set { if (field != value) { field = value; Change(); } } }

    /// <summary>Whether it takes part in an attack that has been announced, so that the player looks for it.</summary>
    public bool IsAtWar { get; set { if (field != value) { field = value; Change(); } } }

    /// <summary>Whether its land is attacked. Where that is small, the sign of the attack says its name.</summary>
    public bool IsAttacked { get; set { if (field != value) { field = value; Change(); } } }

    /// <summary>All land of a known ruler, for the name of his home: from afar, it may stand on his colonies, too.</summary>
    public IReadOnlyCollection<MapCountry> Realm { get; set { if (!field.SequenceEqual(value)) { field = value; Change(); } } } = [];

    public override string VisibleText => NamesRulerAt(_map.Room.Unit) ? $"{Ruler!.Name}\n{_name}" : _name;

    public override SKRect PaintBounds
    {
        get
        {
            // The edge around the letters is never thinner than a pixel, however small they are.
            var (bounds, unit) = (base.PaintBounds, _map.Room.Unit);
            var company = At(unit).Company;
            bounds.Inflate(
                (company.Before / 2 + 0.25f) * NameFitting.LetterHeight,
                (company == NameCompany.FlagAbove ? CompanySizes.Above : 0.25f) * NameFitting.LetterHeight);
            if (NamesRulerAt(unit))
                bounds.Inflate(Ruler!.Size.X * NameFitting.LetterHeight, Ruler.Size.Y * NameFitting.LetterHeight);

            return bounds;
        }
    }

    private MapProvince? Below
    {
        get
        {
            if (_below.Place != Place)
                _below = (Place, _map.World.ProvinceAt(Place));

            return _below.Province;
        }
    }

    /// <summary>Whether its letters may reach beyond the land rather than be missing.</summary>
    private bool IsSought => IsAtWar || IsOfLargeLand || Ruler?.IsFaith == true;

    private float SmallestSeen => Math.Max(Smallest, SmallestPixels / _stage.PixelsPerUnit);

    protected internal override bool CanMove => !IsTiny(_country);

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        _stage = Scene!.Container.Get<Stage>();
    }

    protected internal override float ScaleAt(float unit) =>
        (IsHome && HomePin.IsNeeded(_country, unit)) || IsNamedBySign(unit) ? 0 : At(unit).Letters / NameFitting.LetterHeight;

    /// <summary>All that stands around the letters, and the line of the ruler.</summary>
    protected internal override MapRect AboveAt(float unit)
    {
        var (company, letters) = At(unit);
        var all = company == NameCompany.FlagAbove ? _room.FlagAbove(Vector2.Zero, letters)
            : company.Before > 0 ? MapRect.At(Vector2.Zero, _room.SizeWith(company) * letters)
            : default;
        return NamesRulerAt(unit) ? all.Union(LineAt(Ruler!, unit)) : all;
    }

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall)
    {
        var (company, letters) = At(unit);
        if (pivot == new Vector2(0.5f) || IsTiny(_country) || letters == 0)
            return true;

        return company != NameCompany.Sea && letters / unit <= _room.FindBeside(pivot, company);
    }

    /// <summary>In the water, it would name the sea without its land.</summary>
    protected internal override bool NeedsPlaceAt(float unit) => At(unit).Company == NameCompany.Sea;

    protected internal override Vector2 AsideAt(float unit, Vector2 size, bool isSmall) => At(unit) switch
    {
        (_, 0) => Vector2.Zero,
        (NameCompany.Sea, _) => (_room.Sea.PlaceAt(unit) - Place) * unit,
        var (company, _) => _room.Find(company).Aside * unit,
    };

    protected internal override bool Move(float unit, FreeRoom room, bool isSeen)
    {
        // In the water, the edge of the window may cut it here, and not beside another coast. Whether that is free can only be asked where it
        // stands, so it goes from coast to coast.
        var (land, coast) = (Land, _room.Sea.Coast);
        StandOn(UsualLand);
        while (NeedsPlaceAt(unit) && !(_room.Sea.Coast == 0 ? room.HasUsual(AreaAt(unit)) : room.Has(AreaAt(unit))))
            GoTo(_room.Sea.Coast + 1);

        IsElsewhere = _room.Sea.Coast > 0;
        if (NeedsPlaceAt(unit))
            return (Land, _room.Sea.Coast) != (land, coast);

        StandOn(land);
        return base.Move(unit, room, isSeen);
    }

    protected internal override bool CanBeSeenIn(in MapRect view, float unit) =>
        (base.CanBeSeenIn(view, unit) && (IsElsewhere || ScaleAt(unit) > 0)) || HasOtherLandIn(view, unit);

    protected override bool HasOtherLandIn(in MapRect view, float unit)
    {
        foreach (var land in _otherLands)
            if (land.Bounds.Overlaps(view))
                return !IsHome && !(unit < Ruler?.NearnessOfCountry);

        return Realm.Count > 0 && unit < CountryRuler.NearnessOfOwned && _country.MainRegion.Bounds.Overlaps(view);
    }

    protected override void Paint(Painter painter)
    {
        var (size, unit) = ((int)MathF.Round(NameFitting.LetterHeight * painter.PixelsPerUnit), _map.Room.Unit);
        var company = At(unit).Company;
        var ink = company == NameCompany.Sea ? NameLook.AtSea : NameLook.InkOn(_map.Ground, _country, Below, size);
        if (_written.CrossesBorders)
            ink = NameLook.Beyond(ink);

        var ofRuler = NamesRulerAt(unit) ? RulerLettersAbove(size / _stage.PixelsPerUnit) * _stage.PixelsPerUnit : 0;
        _picture.Paint(painter, Size, new WrittenName(_lines, size, ink, company, Standing, Ruler, ofRuler));
    }

    /// <summary>Finds the room for a flag ahead of time: when the map of faiths opens, many countries get one at once.</summary>
    public void PrepareForFlag()
    {
        _room.Find(NameCompany.Flag);
        _room.Find(NameCompany.FlagAbove);
    }

    /// <returns>What stands with the letters, and their height in units of the screen: 0 where the name isn't written.</returns>
    private (NameCompany Company, float Letters) At(float unit)
    {
        if (_written.Unit != unit || _written.PixelsPerUnit != _stage.PixelsPerUnit)
        {
            var (rule, letters) = FindRule(unit);
            _written = (unit, _stage.PixelsPerUnit, rule?.Company ?? NameCompany.None, letters, rule?.CrossesBorders == true);
        }

        return (_written.Company, _written.Letters);
    }

    private (NameRule? Rule, float Letters) FindRule(float unit)
    {
        // From afar, the land of a foreign ruler only counts as his.
        if (unit < Ruler?.NearnessOfCountry)
            return default;

        var smallest = SmallestSeen;
        (_room.Sea.Size, _room.Sea.IsOfEmpire) = (_room.SizeWith(NameCompany.None) * smallest, IsAlwaysRead || Realm.Count > 0);
        var wished = Math.Max(smallest, Math.Min(_fit * unit, Math.Min(Large + Math.Max(_fit * unit - Large, 0) * GrowthOfLarge, Largest)));
        var news = new NameNews(
            HasFlag: Ruler?.Flag is not null && unit >= Ruler.NearnessOfFlag,
            HasSign: Relations.SignOf(Standing) is not null && (Standing is Standing.Ally or Standing.Enemy || unit > NearFriends),
            IsAlwaysRead,
            IsSought,
            MayStandAtSea: _country.MainRegion.Area < VastLand && (Ruler is null || (IsAlwaysRead && !Ruler.IsOwner)));

        // Letters are no larger than their room. Only those of a name that players look for reach beyond it before they can't be read.
        return NameRule.Find(news, _room, wished, unit) is not { } rule ? default
            : IsAlwaysRead || rule.Company == NameCompany.Sea ? (rule, wished)
            : (rule, Math.Min(wished, Math.Max(_room.Find(rule.Company).Letters * unit, IsSought ? smallest : 0)));
    }

    private bool IsNamedBySign(float unit) =>
        IsAttacked && !IsHome && AttackSign.NamesTarget(_country, unit) && !_map.Room.IsPeaceful;

    /// <summary>With as much room below it as it fills above.</summary>
    protected override MapRect AreaAt(float unit)
    {
        var (company, letters) = At(unit);
        var size = _room.SizeWith(company) * letters;
        var above = NamesRulerAt(unit) ? LineAt(Ruler!, unit).Height
            : company == NameCompany.FlagAbove ? CompanySizes.Above * letters
            : 0;
        return MapRect.At(Place + AsideAt(unit, size, isSmall: false) / unit, new Vector2(size.X, size.Y + 2 * above) / unit);
    }

    private bool NamesRulerAt(float unit)
    {
        if (Ruler is null || At(unit) is (NameCompany.FlagAbove, _) or (_, 0))
            return false;

        if (_nearRuler.PixelsPerUnit != _stage.PixelsPerUnit)
            _nearRuler = (_stage.PixelsPerUnit, FindNearRuler());

        return unit >= _nearRuler.Unit;
    }

    /// <returns>The height of the letters in the ruler's line, in the same units as those of the name.</returns>
    private float RulerLettersAbove(float letters) =>
        Math.Max(letters * RulerSize, Math.Max(SmallestRuler, SmallestPixels / _stage.PixelsPerUnit));

    private MapRect LineAt(CountryRuler ruler, float unit)
    {
        var (company, letters) = At(unit);
        var line = ruler.Size * RulerLettersAbove(letters);
        return MapRect.At(new Vector2(company.Before * letters, _room.SizeWith(company).Y * letters + line.Y) / 2, line);
    }

    /// <summary>The farthest distance up to which the line can be read and lies on the land, beside the pin of the capital.</summary>
    private float FindNearRuler()
    {
        var farthest = float.MaxValue;
        for (var step = 0; step < MapReach.Steps; step++)
        {
            var unit = MapReach.UnitAt(step);
            var letters = At(unit).Letters;
            if (unit < Ruler!.Nearness || RulerLettersAbove(letters) > letters * LargestRuler)
                break;

            var line = LineAt(Ruler, unit);
            var place = Place + (AsideAt(unit, default, isSmall: false) + line.Center) / unit;
            var area = MapRect.At(place, new Vector2(line.Width, line.Height) / unit);
            if (!_room.Holds(area) || area.Grown(RoomForPin / unit).Contains(_country.CapitalPosition))
                break;

            farthest = unit;
        }

        return farthest;
    }

    protected override void StandOn(MapLabelPlace land)
    {
        base.StandOn(land);
        _room.Realm = land == _landOfRealm ? Realm : [];
        GoTo(coast: 0);
        Fit();
    }

    private void GoTo(int coast) => (_room.Sea.Coast, _written) = (coast, default);

    protected override MapLabelPlace? FindLand(float unit, FreeRoom room)
    {
        var land = _country.MainRegion.Bounds;
        var smallest = _room.SizeWith(NameCompany.None) * SmallestSeen / unit;
        var usual = AreaAt(unit);
        var found = At(unit).Letters == 0 ? null
            : _room.FindInView(land, new Vector2(usual.Width, usual.Height), room) ?? _room.FindInView(land, smallest, room);
        if (found is not null || !HasOtherLandIn(room.View, unit))
            return found;

        foreach (var other in _otherLands)
            found ??= _room.FindInView(other.Bounds, _room.SizeWith(NameCompany.None) * Large / unit, room);

        if (found is not null || Realm.Count == 0)
            return found;

        _room.Realm = Realm;
        return _landOfRealm = _room.FindInView(
            Realm.Aggregate(land, (all, part) => all.Union(part.MainRegion.Bounds)), smallest, room);
    }

    /// <summary>Whether the name lies on its land from where its letters fill that, or from afar on a large one.</summary>
    private bool IsOnLand(Vector2 pivot)
    {
        var letters = IsOfLargeLand ? SmallestInSmallWindow / MapReach.UnitOfWorld : _fit;
        var size = _room.SizeWith(NameCompany.None) * letters;
        var (land, middle, end) = (_country.MainRegion, Place + (new Vector2(0.5f) - pivot) * size, new Vector2(size.X * 0.4f, 0));
        return land.Contains(middle) && land.Contains(middle - end) && land.Contains(middle + end);
    }

    private void Fit()
    {
        (_lines, var letters, var size) = NameFitting.Fit(_name, Land.Width, Land.Height, NameFitting.SpacingOn(_country));
        (Width, Height) = (size.X, size.Y);
        size /= NameFitting.LetterHeight;
        _room.Measure(Land, size);
        var all = (Relations.SignOf(Standing) is null ? NameCompany.None : NameCompany.Sign)
            | (Ruler?.Flag is null ? NameCompany.None : NameCompany.Flag);
        _fit = NameRoom.Share * Math.Min(letters, Land.Width / (size.X + all.Before));
        Change();
        Redraw();
    }

    private void Change()
    {
        (_written, _nearRuler) = (default, default);
        MeasureAgain();
    }
}
