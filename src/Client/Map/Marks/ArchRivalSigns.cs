using System.Numerics;
using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Game.Diplomacy;

namespace Client.Map.Marks;

/// <summary>Marks the home of the player's rival, and the country that he goes for next with the time that is left to be there first.</summary>
public sealed class ArchRivalSigns : BaseWorldMapView
{
    private const double SecondsBetweenLooks = 0.25;

    private static readonly BoxStyle Plate = BoxStyles.Mark with { Radius = 999, Edge = Theme.Warning, EdgeWidth = 2 };
    private static readonly ControlLook Look = new()
    {
        Normal = Plate,
        Hovered = Plate with { Fill = Theme.Hover },
        Pressed = Plate with { Fill = Theme.Well },
    };

    /// <summary>Below or above the name of the country.</summary>
    private static readonly Vector2[] Around = [new(0.5f, 1.7f), new(0.5f, -0.7f), new(0.5f, 2.6f), new(0.5f, -1.6f)];

    private ArchRival _rival = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private Label _timeText = new();
    private MapMark? _home;
    private MapMark? _wish;
    private string? _homeKey;
    private string? _wishKey;

    public void Construct(ArchRival rival, CountryGuide guide, WorldSources world) => (_rival, _guide, _world) = (rival, guide, world);

    public override void Init() => WorldMap.Add(new SceneObject { Components = [new Every(SecondsBetweenLooks, Refresh)] });

    private void Refresh()
    {
        var wish = _rival.Wish;
        if (_wishKey != wish?.CountryKey)
            _timeText = new Label { Style = Text.SmallStrong with { EvenFigures = true } };

        _timeText.Text = Figures.Countdown(wish?.Seconds ?? 0);
        Follow(ref _home, ref _homeKey, _rival.Player?.BaseCountryKey, Terms.ArchRivalSignAbout);
        Follow(ref _wish, ref _wishKey, wish?.CountryKey, Terms.ArchRivalWishAbout, _timeText);
    }

    private void Follow(ref MapMark? mark, ref string? shownKey, string? countryKey, string about, Label? more = null)
    {
        if (shownKey == countryKey)
            return;

        shownKey = countryKey;
        mark?.Destroy();
        mark = null;
        if (countryKey is null || WorldMap.World.FindByKey(countryKey) is not { } place || _world.Countries.GetCountryGameData(countryKey) is not { } country)
            return;

        var content = new Row { Gap = 6, Padding = new Edges(9, 0), Anchors = Anchors.Fill, Children = [new Image { Picture = ArchRivalFacts.Sign, Width = 22, Height = 22, Tint = Theme.Warning }] };
        if (more is not null)
            content.Add(more);

        var button = new Button
        {
            Look = Look,
            Height = 38,
            Width = more is null ? 40 : 88,
            Children = [content],
            Components = [new TextTooltip { Ask = () => Explain(about, country.Key) }],
        };
        button.OnClick += () => _guide.LeadTo(country).Forget();
        mark = new MapMark { Place = place.LabelPlace.Position, Rank = MapRank.First, Country = place, Pivot = Around[0], OtherPivots = Around, Content = button };
        WorldMap.Add(mark);
    }

    /// <summary>Ginevra Altobrandi of Italy attacks Albania soon. You can be there first.</summary>
    private string Explain(string about, string countryKey) => _rival.Player is { } rival
        ? _world.Say(
            about,
            ContentFacts.LeaderName.Of(PlayerFacts.Leader).Read(_world, rival),
            _world.Texts.GetCountryNameInText(rival.BaseCountryKey),
            _world.Texts.GetCountryNameInText(countryKey))
        : "";
}
