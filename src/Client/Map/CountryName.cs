using System.Numerics;
using Client.Map.Ground;
using Client.Map.Marks;
using Client.Views.Facts;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Geography;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// The name of a country, written on its land. Where the land is too small on the screen, the name is hidden until the camera comes closer,
/// except for names that must always be readable.
/// </summary>
public sealed class CountryName : NameOnLand
{
    /// <summary>The height of letters in the units of this object. Its scale makes the size on the screen.</summary>
    public const float LetterHeight = NameFitting.Measure;

    /// <summary>Heights of letters in pixels and in units of the screen: none are smaller than either.</summary>
    private const float SmallestPixels = 11;
    private const float Smallest = 13;

    /// <summary>Where they would leave their land, they shrink to this share of that before they go.</summary>
    private const float LeastShareOfSmallest = 0.91f;

    /// <summary>Names grow with their country up to this height, then only by <see cref="GrowthOfLarge"/> of it.</summary>
    private const float Large = 21;
    private const float Largest = 60;
    private const float GrowthOfLarge = 0.4f;

    /// <summary>Square units of the map. From afar, such countries are named before the capitals beside them.</summary>
    private const float LargeLand = 70;

    /// <summary>The same for the largest ones, such as India, whose letters stand farther apart.</summary>
    private const float HugeLand = 250;

    /// <summary>The same for small ones, whose letters stand close together.</summary>
    private const float SmallLand = 16;

    /// <summary>The letters that fit into a tiny country, as a share of the smallest, down to which these are written beside it.</summary>
    private const float LeastFitOfTiny = 0.62f;

    /// <summary>How much of its place a name fills, so that it keeps off the borders.</summary>
    private const float Share = 0.92f;

    /// <summary>The smallest letters in a small window, where they take the most land.</summary>
    private const float SmallestInSmallWindow = 16.5f;

    /// <summary>What stands before the name, as multiples of its letters: a foreign ruler's flag, and the sign of a relation.</summary>
    private const float FlagWidth = 1.35f;
    private const float FlagHeight = 0.95f;
    private const float SignSize = 1.1f;
    private const float RoomAroundFaith = 0.25f;
    private const float Gap = 0.48f;

    /// <summary>What stays free between the letters and the borders on both sides together.</summary>
    private const float Clear = 0.4f;

    /// <summary>The height of a flag above the name, with its pole.</summary>
    private const float RoomAbove = 1.4f;

    /// <summary>The letters of the ruler's line, as a share of those of the name, and the most for small ones.</summary>
    private const float RulerSize = 0.6f;
    private const float LargestRuler = 0.8f;

    /// <summary>Their least height in units of the screen.</summary>
    private const float SmallestRuler = 12;

    /// <summary>Units of the screen around them that stay free of the place of the capital.</summary>
    private const float RoomForPin = 5;

    /// <summary>Where a panel covers its usual place, its letters may shrink to this share to fit beside it.</summary>
    private const float LeastShare = 0.6f;

    /// <summary>Units of the screen for each unit of the map, from which on friends have a sign. Allies and enemies always do.</summary>
    private const float NearFriends = 26;

    /// <summary>Places for a name whose usual one is taken.</summary>
    private static readonly Vector2[] Beside =
        [new(0.5f, 0), new(0.5f, 1), new(0.5f, -0.5f), new(0.5f, 1.5f), new(0.3f, 0), new(0.7f, 0), new(0.3f, 1), new(0.7f, 1)];

    /// <summary>
    /// The letters that fit into a land that is looked for, as a share of the smallest, down to which these reach beyond it; and into any
    /// large one.
    /// </summary>
    private const float LeastFit = 0.6f;
    private const float LeastFitOfLarge = 0.75f;

    private readonly MapGround _ground;
    private readonly MapCountry _country;
    private readonly string _name;

    /// <summary>Such as Greenland and Alaska, where its name stands while its usual land can't be seen.</summary>
    private readonly List<MapRegion> _otherLands;

    /// <summary>For each <see cref="Company"/> the largest letters with which it fits into the land, and where, once known.</summary>
    private readonly (float Letters, Vector2 Aside)[] _rooms = new (float, Vector2)[1 + (int)Company.Beyond];

    /// <summary>Where it may stand in the water, that which is seen from farthest first, once known for these pixels.</summary>
    private (float PixelsPerUnit, List<Shore> All) _shores;
    private int _shore;
    private bool _isAcrossRealm;

    /// <summary>Its place on the colonies of the ruler, while it stands there.</summary>
    private MapLabelPlace? _landOfRealm;
    private (Vector2 Place, MapProvince? Province) _below;
    private Stage _stage = null!;
    private string _lines = "";
    private float _fit;
    private (int Size, TextInk Ink, string Lines, CountryRuler? Ruler, bool NamesRuler, Company Company, Standing Standing) _drawn;
    private SKImage? _picture;
    private SKImage? _line;

    /// <summary>The ruler is named from so many units of the screen for each unit of the map. Other windows have other letters.</summary>
    private (float PixelsPerUnit, float Unit) _nearRuler;

    /// <param name="name">In the player's language.</param>
    /// <param name="land">Its place, if not the automatic one.</param>
    public CountryName(MapGround ground, MapCountry country, string? name = null, MapLabelPlace? land = null)
    {
        (_ground, _country, _name, Country) = (ground, country, name ?? country.Name, country);
        (AtDepth, StandsForCountry) = (MapDepth.Names, true);
        _otherLands = [.. country.Regions.Where(region => region != country.MainRegion && region.Area > LargeLand)];
        UsualLand = land ?? country.LabelPlace;
        if (IsTiny(country))
            Pivot = new Vector2(0.5f, -0.8f);
        else
            OtherPivots = [.. Beside.Where(IsOnLand)];
    }

    /// <summary>What stands with the letters of the name.</summary>
    [Flags]
    private enum Company
    {
        None = 0,
        Sign = 1,
        Flag = 2,
        FlagAbove = 4,

        /// <summary>Some letters reach beyond the coast, and those of a name that must be read also beyond borders.</summary>
        Beyond = 8,

        /// <summary>The name stands in the water beside its coast.</summary>
        Sea = 16,
    }

    public bool IsOfLargeLand => _country.MainRegion.Area > LargeLand;

    /// <summary>
    /// His flag flies before the name, that of the player only from near. Where there is room, he is named above it.
    /// </summary>
    public CountryRuler? Ruler
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Fit();
            MeasureAgain();
            Redraw();
        }
    }

    /// <summary>A friend or an enemy has a sign before the name.</summary>
    public Standing Standing
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Fit();
            MeasureAgain();
            Redraw();
        }
    }

    /// <summary>The player's home: from afar, its pin says the name.</summary>
    public bool IsHome { get; init; }

    /// <summary>Whether it is written however small its land is.</summary>
    public bool IsAlwaysRead
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Array.Clear(_rooms);
            _shores = default;
            MeasureAgain();
        }
    }

    /// <summary>Whether the player looks for its land, since it is at war.</summary>
    public bool IsAtWar { get; set { if (field != value) { field = value; MeasureAgain(); } } }

    /// <summary>Whether its land is attacked. Where that is small, the sign of the attack says its name.</summary>
    public bool IsAttacked { get; set { if (field != value) { field = value; MeasureAgain(); } } }

    /// <summary>All land of a known ruler, for the name of his home: from afar, it may stand on his colonies, too.</summary>
    public IReadOnlyCollection<MapCountry> Realm
    {
        get;
        set
        {
            if (field.SequenceEqual(value))
                return;

            field = value;
            _shores = default;
            MeasureAgain();
        }
    } = [];

    public override string VisibleText => NamesRuler ? $"{Ruler!.Name}\n{_name}" : _name;

    public override SKRect PaintBounds
    {
        get
        {
            // The edge around the letters is never thinner than a pixel, however small they are.
            var (bounds, company) = (base.PaintBounds, CompanyNow);
            var more = SizeWith(company) * LetterHeight - new Vector2(bounds.Width, bounds.Height);
            bounds.Inflate(more.X / 2 + LetterHeight / 4, LetterHeight * (company == Company.FlagAbove ? RoomAbove : 0.25f));
            if (NamesRuler)
                bounds.Inflate(Ruler!.Size.X * LetterHeight, Ruler.Size.Y * LetterHeight);

            return bounds;
        }
    }

    private Company CompanyNow => GetInParents<GameMap>() is { } map ? CompanyAt(map.Room.Unit) ?? 0 : 0;

    private bool NamesRuler => Ruler is not null && GetInParents<GameMap>() is { } map && NamesRulerAt(map.Room.Unit);

    private WorldMap World => GetInParents<GameMap>()!.World;

    private MapProvince? Below
    {
        get
        {
            if (_below.Place != Place)
                _below = (Place, World.ProvinceAt(Place));

            return _below.Province;
        }
    }

    private bool IsNamedBySign(float unit) =>
        IsAttacked && !IsHome && AttackSign.NamesTarget(_country, unit) && GetInParents<GameMap>()?.Room.IsPeaceful == false;

    private float Spacing => _country.MainRegion.Area switch
    {
        > HugeLand => 0.2f,
        < SmallLand => 0.03f,
        _ => NameFitting.UsualSpacing,
    };

    /// <summary>Whether its letters may reach beyond the land rather than be missing.</summary>
    private bool IsMissed => IsAtWar || IsOfLargeLand || Ruler?.IsFaith == true;

    private List<Shore> Shores
    {
        get
        {
            if (_shores.All is null || _shores.PixelsPerUnit != _stage.PixelsPerUnit)
            {
                var all = IsTiny(_country)
                    ? []
                    : Shore.FindAll(World, _country, UsualLand.Position, SmallestSize, isOfEmpire: IsAlwaysRead || Realm.Count > 0);
                (_shores, _shore) = ((_stage.PixelsPerUnit, all), 0);
            }

            return _shores.All;
        }
    }

    /// <summary>With the smallest letters, as in the water. In units of the screen.</summary>
    private Vector2 SmallestSize => SizeWith(Company.None) * SmallestSeen;

    private float SmallestSeen => Math.Max(Smallest, SmallestPixels / _stage.PixelsPerUnit);

    protected internal override bool CanMove => !IsTiny(_country);

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        _stage = Scene!.Container.Get<Stage>();
    }

    protected internal override float ScaleAt(float unit)
    {
        if ((IsHome && HomePin.IsNeeded(_country, unit)) || IsNamedBySign(unit))
            return 0;

        return LettersAt(unit) / LetterHeight;
    }

    /// <summary>All that stands around the letters, and the line of the ruler.</summary>
    protected internal override MapRect AboveAt(float unit)
    {
        if (CompanyAt(unit) is not { } company)
            return default;

        var letters = LettersAt(unit);
        var all = company switch
        {
            Company.None => default,
            Company.FlagAbove => FlagAbove(Vector2.Zero, letters),
            _ => MapRect.At(Vector2.Zero, SizeWith(company) * letters),
        };
        return NamesRulerAt(unit) ? all.Union(LineAt(Ruler!, unit)) : all;
    }

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall)
    {
        if (pivot == new Vector2(0.5f) || IsTiny(_country) || CompanyAt(unit) is not { } company)
            return true;

        if (company == Company.Sea)
            return false;

        var letters = LettersAt(unit) / unit;
        var place = Place + RoomWith(company).Aside + (new Vector2(0.5f) - pivot) * SizeWith(Company.None) * letters;
        return IsOnLand(place, letters, company);
    }

    /// <summary>In the water, it would name the sea without its land.</summary>
    protected internal override bool NeedsPlaceAt(float unit) => CompanyAt(unit) == Company.Sea;

    protected internal override Vector2 AsideAt(float unit, Vector2 size, bool isSmall) =>
        CompanyAt(unit) is not { } company ? Vector2.Zero
        : company == Company.Sea ? (Shores[_shore].PlaceOf(SmallestSize, unit) - Place) * unit
        : RoomWith(company).Aside * unit;

    protected internal override bool Move(float unit, FreeRoom room, bool isSeen)
    {
        // In the water, the edge of the window may cut it here, and not beside another coast.
        var before = (Land, _shore);
        StandOn(UsualLand);
        while (CompanyAt(unit) == Company.Sea && !(_shore == 0 ? room.HasUsual(AreaAt(unit)) : room.Has(AreaAt(unit))))
            _shore++;

        IsElsewhere = _shore > 0;
        if (CompanyAt(unit) == Company.Sea)
            return (Land, _shore) != before;

        StandOn(before.Land);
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
        var size = (int)MathF.Round(LetterHeight * painter.PixelsPerUnit);
        var (company, namesRuler) = (CompanyNow, NamesRuler);
        var ink = company == Company.Sea ? NameLook.AtSea : NameLook.InkOn(_ground, _country, Below, size);
        if (company == Company.Beyond)
            ink = NameLook.Beyond(ink);

        Draw(size, ink, company, namesRuler);

        var canvas = painter.Canvas;
        var middle = canvas.TotalMatrix.MapPoint(Size.X / 2, Size.Y / 2);
        canvas.ResetMatrix();
        var top = MathF.Round(middle.Y - (_picture!.Height + (company == Company.FlagAbove ? RoomAbove * size : 0)) / 2);
        canvas.DrawImage(_picture, MathF.Round(middle.X - _picture.Width / 2f), top);
        if (namesRuler)
            canvas.DrawImage(
                _line,
                MathF.Round(middle.X + (Before(company) * size - _line!.Width) / 2),
                top + MarginOf(ink, company, size) + NameLook.MarginOf(ink) - _line.Height);
    }

    /// <summary>Finds the room for a flag ahead of time: when the map of faiths opens, many countries get one at once.</summary>
    public void PrepareForFlag()
    {
        RoomWith(Company.Flag);
        RoomWith(Company.FlagAbove);
    }

    /// <returns>The height of the letters in units of the screen, or 0 where there is no room for them.</returns>
    private float LettersAt(float unit) =>
        CompanyAt(unit) is not { } company ? 0
        : IsAlwaysRead || company == Company.Sea ? WishedLettersAt(unit)
        : Math.Min(
            WishedLettersAt(unit), Math.Max(RoomWith(company).Letters * unit, IsMissed ? SmallestSeen : 0));

    /// <summary>Large countries have larger names, up to a limit.</summary>
    private float WishedLettersAt(float unit)
    {
        var height = _fit * unit;
        return height < SmallestSeen
            ? SmallestSeen
            : Math.Min(height, Math.Min(Large + Math.Max(height - Large, 0) * GrowthOfLarge, Largest));
    }

    /// <summary>
    /// Nothing may stand on the land of a neighbour or in the sea: so the sign goes first, then the flag moves above the name. Without the
    /// flag of whoever else gives the land its colour, the name would tell something wrong. That of the player leaves its place to the sign
    /// of an attack.
    /// </summary>
    /// <returns>Null where there is no room for the name, or none for a flag that has to stand with it.</returns>
    private Company? CompanyAt(float unit)
    {
        if (unit < Ruler?.NearnessOfCountry)
            return null;

        var letters = WishedLettersAt(unit);
        var flag = FliesFlagAt(unit) ? Company.Flag : Company.None;
        var flagAbove = flag == 0 || (IsAtWar && Ruler!.IsPlayer) ? Company.None : Company.FlagAbove;
        var hasSign = Relations.SignOf(Standing) is not null && (Standing is Standing.Ally or Standing.Enemy || unit > NearFriends);
        return hasSign && Fits(flag | Company.Sign, letters) ? flag | Company.Sign
            : Fits(flag, letters * LeastShareOfSmallest) ? flag
            : flagAbove != 0 && Fits(flagAbove, letters * LeastShareOfSmallest) ? flagAbove
            : (flag == 0 || Ruler!.IsPlayer) && Fits(Company.None, letters * LeastShareOfSmallest) ? Company.None
            : flag == 0 && Fits(Company.Beyond, letters * LeastShareOfSmallest) ? Company.Beyond
            : (Ruler is null || (IsAlwaysRead && !Ruler.IsOwner)) && IsSeenAtSea(unit) ? Company.Sea
            : IsAlwaysRead ? flag == 0 ? Company.Beyond : flag
            : !IsMissed ? null
            : !Fits(flagAbove, letters * (IsAtWar ? LeastFit : LeastFitOfLarge)) ? null
            : flagAbove == 0 ? Company.Beyond
            : flagAbove;

        bool Fits(Company company, float letters) => RoomWith(company).Letters * unit >= letters;
    }

    /// <returns>
    /// The height of the largest letters that stay on the land with all that stands around them, and how far from the place of the name
    /// alone they do, in units of the map.
    /// </returns>
    private (float Letters, Vector2 Aside) RoomWith(Company company)
    {
        const float step = 1.04f;
        const float worthMoving = 1.1f;
        const int ways = 7;
        ref var room = ref _rooms[(int)company];
        if (room.Letters > 0)
            return room;

        var size = SizeWith(company) + new Vector2(0, company == Company.FlagAbove ? 2 * RoomAbove : 0);
        var letters = (IsElsewhere ? 1 : Share) * Math.Min(Land.Width / size.X, Land.Height / size.Y);
        if (IsTiny(_country))
            return room = (letters / LeastFitOfTiny, Vector2.Zero);

        var aside = Vector2.Zero;
        Grow();

        // The sign of the player's capital makes room for the usual place of his home's name.
        if (!IsElsewhere && !IsHome)
        {
            var around = MapRect.At(Vector2.Zero, size * letters);
            for (var i = 0; i < ways * ways; i++)
            {
                var way = around.PlaceAt(i, ways, ways);
                if (!IsOnLand(Place + way, letters * worthMoving, company))
                    continue;

                (letters, aside) = (letters * worthMoving, way);
                Grow();
            }
        }

        return room = (letters, aside);

        void Grow()
        {
            while (IsOnLand(Place + aside, letters * step, company))
                letters *= step;
        }
    }

    private bool IsSeenAtSea(float unit) => _shore < Shores.Count && unit >= Shores[_shore].Farthest;

    /// <param name="letters">Their height in units of the map.</param>
    private bool IsOnLand(Vector2 place, float letters, Company company)
    {
        // Capitals fill less than their line. They keep off the borders, and flags even more.
        var hasMore = company.HasFlag(Company.Sign) || company.HasFlag(Company.Flag);
        var size = SizeWith(company) + new Vector2(hasMore ? Gap : Clear - Spacing, Clear - 0.45f);
        return IsOwn(World, MapRect.At(place, size * letters), reachesOverCoast: company == Company.Beyond)
            && (company != Company.FlagAbove || IsOwn(World, FlagAbove(place, letters)));
    }

    private MapRect FlagAbove(Vector2 place, float letters) =>
        MapRect.At(place + new Vector2(0, SizeWith(0).Y + RoomAbove) / 2 * letters, new Vector2(FlagWidth, RoomAbove) * letters);

    /// <returns>The size of the name with its company, for letters of a height of 1.</returns>
    private Vector2 SizeWith(Company company) => new Vector2(Width!.Value, Height!.Value) / LetterHeight + new Vector2(Before(company), 0);

    /// <returns>The room before the letters of the name, as a multiple of them.</returns>
    private static float Before(Company company) =>
        (company.HasFlag(Company.Sign) ? SignSize + Gap : 0) + (company.HasFlag(Company.Flag) ? FlagWidth + Gap : 0);

    /// <summary>With as much room below it as it fills above.</summary>
    protected override MapRect AreaAt(float unit)
    {
        var size = SizeWith(CompanyAt(unit) ?? 0) * LettersAt(unit);
        var above = NamesRulerAt(unit) ? LineAt(Ruler!, unit).Height
            : CompanyAt(unit) == Company.FlagAbove ? RoomAbove * LettersAt(unit)
            : 0;
        return MapRect.At(Place + AsideAt(unit, size, isSmall: false) / unit, new Vector2(size.X, size.Y + 2 * above) / unit);
    }

    private bool NamesRulerAt(float unit)
    {
        if (Ruler is null || CompanyAt(unit) is null or Company.FlagAbove)
            return false;

        if (_nearRuler.PixelsPerUnit != _stage.PixelsPerUnit)
            _nearRuler = (_stage.PixelsPerUnit, FindNearRuler());

        return unit >= _nearRuler.Unit;
    }

    private bool FliesFlagAt(float unit) => Ruler?.Flag is not null && unit >= Ruler.NearnessOfFlag;

    /// <returns>The height of the letters in the ruler's line, in the same units as those of the name.</returns>
    private float RulerLettersAbove(float letters) =>
        Math.Max(letters * RulerSize, Math.Max(SmallestRuler, SmallestPixels / _stage.PixelsPerUnit));

    private MapRect LineAt(CountryRuler ruler, float unit)
    {
        var letters = LettersAt(unit);
        var line = ruler.Size * RulerLettersAbove(letters);
        return MapRect.At(new Vector2(Before(CompanyAt(unit) ?? 0) * letters, Height!.Value * letters / LetterHeight + line.Y) / 2, line);
    }

    /// <summary>The farthest distance up to which the line can be read and lies on the land, beside the pin of the capital.</summary>
    private float FindNearRuler()
    {
        var farthest = float.MaxValue;
        for (var step = 0; step < MapReach.Steps; step++)
        {
            var unit = MapReach.UnitAt(step);
            var letters = LettersAt(unit);
            if (unit < Ruler!.Nearness || RulerLettersAbove(letters) > letters * LargestRuler)
                break;

            var line = LineAt(Ruler, unit);
            var place = Place + (AsideAt(unit, default, isSmall: false) + line.Center) / unit;
            var area = MapRect.At(place, new Vector2(line.Width, line.Height) / unit);
            if (!IsOwn(World, area) || area.Grown(RoomForPin / unit).Contains(_country.CapitalPosition))
                break;

            farthest = unit;
        }

        return farthest;
    }

    protected override void StandOn(MapLabelPlace land)
    {
        _isAcrossRealm = land == _landOfRealm;
        base.StandOn(land);
        Array.Clear(_rooms);
        _shore = 0;
        Fit();
    }

    protected override MapLabelPlace? FindLand(float unit, FreeRoom room)
    {
        _isAcrossRealm = false;
        var (land, smallest) = (_country.MainRegion.Bounds, MapRect.At(Place, SmallestSize / unit));
        var found = CompanyAt(unit) is null ? null : FindLand(land, AreaAt(unit), unit, room) ?? FindLand(land, smallest, unit, room);
        if (found is not null || !HasOtherLandIn(room.View, unit))
            return found;

        var name = MapRect.At(Place, SizeWith(Company.None) * Large / unit);
        foreach (var other in _otherLands)
            found ??= FindLand(other.Bounds, name, unit, room);

        if (found is not null || Realm.Count == 0)
            return found;

        _isAcrossRealm = true;
        var realm = Realm.Aggregate(land, (all, part) => all.Union(part.MainRegion.Bounds));
        return _landOfRealm = FindLand(realm, smallest, unit, room);
    }

    /// <param name="usual">What the name covers at its usual place.</param>
    /// <returns>The free place that is nearest to the middle of its visible land, for letters that are as large as possible.</returns>
    private MapLabelPlace? FindLand(in MapRect land, in MapRect usual, float unit, FreeRoom room)
    {
        const int columns = 18;
        const int rows = 12;
        const float smaller = 0.8f;
        const float grown = 1.2f;
        var (map, view, size) = (World, room.View, new Vector2(usual.Width, usual.Height));
        var seen = new MapRect(
            Math.Max(land.Left, view.Left),
            Math.Max(land.Bottom, view.Bottom),
            Math.Min(land.Right, view.Right),
            Math.Min(land.Top, view.Top));
        Span<Vector2> places = stackalloc Vector2[columns * rows];
        var (count, middle) = (0, Vector2.Zero);
        for (var i = 0; i < places.Length; i++)
        {
            var place = seen.PlaceAt(i, columns, rows);
            if (!room.Has(MapRect.At(place, Vector2.Zero)) || map.CountryAt(place) != _country)
                continue;

            places[count++] = place;
            middle += place;
        }

        middle /= count;
        for (var share = 1f; share > LeastShare && count > 0; share *= smaller)
        {
            var (best, least) = (Vector2.Zero, float.MaxValue);
            foreach (var place in places[..count])
            {
                var area = MapRect.At(place, size * share);
                var distance = Vector2.Distance(place, middle);
                if (distance < least && room.Has(area) && IsOwn(map, area))
                    (best, least) = (place, distance);
            }

            if (least == float.MaxValue)
                continue;

            // From nearer or farther, the letters are as large as they are at the usual place.
            var found = size * share;
            while (share == 1 && found.X * grown < UsualLand.Width && IsOwn(map, MapRect.At(best, found * grown)))
                found *= grown;

            return new MapLabelPlace(best, found.X, found.Y);
        }

        return null;
    }

    private bool IsOwn(WorldMap map, MapRect area, bool reachesOverCoast = false)
    {
        const int columns = 25;
        const int rows = 4;
        const int overCoast = 2;
        for (var i = 0; i < columns * rows; i++)
        {
            if (map.CountryAt(area.PlaceAt(i, columns, rows)) is var land && (land == _country || (_isAcrossRealm && Realm.Contains(land))))
                continue;

            if (!reachesOverCoast || land is not null || i % columns is >= overCoast and < columns - overCoast)
                return false;
        }

        return !map.HasLake(area);
    }

    /// <summary>Whether the name lies on its land from where its letters fill that, or from afar on a large one.</summary>
    private bool IsOnLand(Vector2 pivot)
    {
        var letters = IsOfLargeLand ? SmallestInSmallWindow / MapReach.UnitOfWorld : _fit;
        var size = new Vector2(Width!.Value, Height!.Value) * letters / LetterHeight;
        var (land, middle, end) = (_country.MainRegion, Place + (new Vector2(0.5f) - pivot) * size, new Vector2(size.X * 0.4f, 0));
        return land.Contains(middle) && land.Contains(middle - end) && land.Contains(middle + end);
    }

    private void Fit()
    {
        (_lines, _fit, var size) = NameFitting.Fit(_name, Land.Width, Land.Height, Spacing);
        (Width, Height, _nearRuler) = (size.X, size.Y, default);
        var before = Before((Relations.SignOf(Standing) is null ? 0 : Company.Sign) | (Ruler?.Flag is null ? 0 : Company.Flag));
        _fit = Share * Math.Min(_fit, LetterHeight * Land.Width / (size.X + before * LetterHeight));
    }

    /// <summary>The round flag of a faith is higher than the letters.</summary>
    private float MarginOf(TextInk ink, Company company, int size) =>
        Ruler?.IsFaith == true && company.HasFlag(Company.Flag) ? MathF.Ceiling(size * RoomAroundFaith) : NameLook.MarginOf(ink);

    private void Draw(int size, TextInk ink, Company company, bool namesRuler)
    {
        if (_drawn == (size, ink, _lines, Ruler, namesRuler, company, Standing))
            return;

        _drawn = (size, ink, _lines, Ruler, namesRuler, company, Standing);
        _picture?.Dispose();
        _line?.Dispose();
        _line = namesRuler ? Ruler!.Draw(RulerLettersAbove(size / _stage.PixelsPerUnit) * _stage.PixelsPerUnit, ink) : null;
        using var name = TextLayout.Create(_lines, NameFitting.Style(size, Spacing), TextBox.Free with { Align = TextAlign.Middle });
        var margin = MarginOf(ink, company, size);
        var before = MathF.Round(Before(company) * size);
        var flag = new SKSize(MathF.Round(FlagWidth * size), MathF.Round(FlagHeight * size));
        var above = company == Company.FlagAbove ? MathF.Round(RoomAbove * size) : 0;
        var width = Math.Max(before + name.Width, flag.Width);
        using var surface = SKSurface.Create(new SKImageInfo(
            (int)(width + 2 * margin), (int)(above + name.Height + 2 * margin), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear();
        var (left, middle) = (margin, margin + name.Height / 2);
        if (company.HasFlag(Company.Sign) && Relations.SignOf(Standing) is var (picture, colour))
        {
            var signSize = MathF.Round(SignSize * size);
            NameLook.DrawSign(canvas, picture, colour, SKRect.Create(left, MathF.Round(middle - signSize / 2), signSize, signSize));
            left += MathF.Round((SignSize + Gap) * size);
        }

        if (above > 0)
            DrawFlag(MathF.Round(margin + (width - flag.Width) / 2), margin);
        else if (company.HasFlag(Company.Flag))
            DrawFlag(left, MathF.Round(middle - flag.Height / 2));

        name.Draw(canvas, margin + before, margin + above, ink);
        _picture = surface.Snapshot();

        void DrawFlag(float x, float y) => NameLook.DrawFlag(canvas, Ruler!, ink, SKRect.Create(new SKPoint(x, y), flag));
    }
}
