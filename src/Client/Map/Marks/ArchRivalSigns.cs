using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Foundation.Time;
using Game.Diplomacy;

namespace Client.Map.Marks;

/// <summary>Marks the home of the player's rival, and the country that he goes for next with the time that is left to be there first.</summary>
public sealed class ArchRivalSigns : BaseWorldMapView
{
    private const double SecondsBetweenLooks = 0.25;

    private ArchRival _rival = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private CountrySign? _home;
    private CountrySign? _wish;
    private string? _homeKey;
    private string? _wishKey;

    public void Construct(ArchRival rival, CountryGuide guide, WorldSources world) => (_rival, _guide, _world) = (rival, guide, world);

    public override void Init() => WorldMap.Add(new SceneObject { Components = [new Every(SecondsBetweenLooks, Refresh)] });

    private void Refresh()
    {
        var wish = _rival.Wish;
        Follow(ref _home, ref _homeKey, _rival.Player?.BaseCountryKey, Terms.ArchRivalSignAbout);
        Follow(ref _wish, ref _wishKey, wish?.CountryKey, Terms.ArchRivalWishAbout, hasTime: true);
        _wish?.TimeText.Text = Figures.Countdown(wish?.Seconds ?? 0);
    }

    private void Follow(ref CountrySign? mark, ref string? shownKey, string? countryKey, string about, bool hasTime = false)
    {
        if (shownKey == countryKey)
            return;

        shownKey = countryKey;
        mark?.Destroy();
        mark = null;
        if (countryKey is null || WorldMap.World.FindByKey(countryKey) is not { } place || _world.Countries.GetCountryGameData(countryKey) is not { } country)
            return;

        mark = new CountrySign(place, ArchRivalFacts.Sign, hasTime, () => Explain(about, country.Key));
        mark.Button.OnClick += () => _guide.LeadTo(country).Forget();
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
