using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Economy.Money;
using Game.Rewards.Managers;
using Game.World.Records;

namespace Client.Screens.Managers;

/// <summary>All managers, and beside them the selected one, who can be sent to the country.</summary>
public sealed partial class CountryManagersScreen : GameScreen, IInputCanClosedUI
{
    private const int CardsInLine = 7;
    private const float CardWidth = 158;
    private const float CardGap = 14;

    private readonly Sheet _sheet;
    private readonly Column _lines = new() { Gap = 14, Padding = new Edges(28, 20, 24, 26), Grow = 1 };
    private readonly List<CountryManagerItemView> _items = [];

    [Service] private ICountryManagersDataManager _data;
    [Service] private ICountryManagersController _managers;
    [Service] private ICountryManagersShop _shop;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private WorldSources _world;
    private CountryManagerConfig? _selected;
    private string _countryKey = "";

    public CountryManagersScreen()
    {
        _sheet = new Sheet { Title = Terms.Managers };
        _sheet.Resources.Add(new BooksPresenter());

        // The manager at the right reaches up to the edge of the panel.
        _sheet.Panel.Add(new Row { Margin = 1 - _sheet.Panel.Padding.Left, Across = Alignment.Fill, Children = [_lines, Selected] });
    }

    public IReadOnlyList<CountryManagerItemView> Items => _items;

    public CountryManagerSelectedPanelView Selected { get; } = new();

    public void Init(string countryKey)
    {
        _countryKey = countryKey;
        _sheet.Flag.Picture = _world.Countries.GetCountryGameData(countryKey)?.Flag;
        _sheet.Flag.Active = true;
        _sheet.AboutText.Text = _world.Say(Terms.ManagersAbout, _world.Texts.GetCountryNameInText(countryKey));

        // The manager who works here, or else a free one. The last selected one could be an unknown manager, and would get books that were
        // meant for another.
        _selected = _managers.GetCountryManagerConfig(countryKey) is { } now ? _managers.GetManagerConfig(now.ManagerKey)
            : (_items.Find(item => _managers.HasAvailableManager(item.Manager.Key)) ?? _items[0]).Manager;
        UpdateView();
    }

    protected override Widget Compose()
    {
        Row? line = null;
        var room = 0;
        foreach (var group in _data.GetAllManagersSettings().GroupBy(manager => manager.Rarity).OrderBy(group => group.Key))
        {
            var count = group.Count();
            if (line == null || count > room)
            {
                _lines.Add(line = new Row { Gap = CardGap, Grow = 1, Across = Alignment.Fill });
                room = CardsInLine;
            }

            room -= count;
            line.Add(ComposeGroup(group.Key, group));
        }

        return _sheet;
    }

    protected override void WhenCreated()
    {
        foreach (var item in _items)
            item.OnClick += () => Select(item);

        Selected.OnHired += UpdateView;
    }

    protected override void WhenEnabled()
    {
        _managers.OnManagerInCountrySelected += UpdateWork;
        _managers.OnManagerInCountrySuspend += UpdateWork;
        _managers.OnManagerUpgraded += UpdateLevel;
        _economy.OnUpdatedMainPlayerBalance += ShowPrices;
        _world.Countries.OnPlayerLostCountry += LeaveLost;
    }

    protected override void WhenDisabled()
    {
        _managers.OnManagerInCountrySelected -= UpdateWork;
        _managers.OnManagerInCountrySuspend -= UpdateWork;
        _managers.OnManagerUpgraded -= UpdateLevel;
        _economy.OnUpdatedMainPlayerBalance -= ShowPrices;
        _world.Countries.OnPlayerLostCountry -= LeaveLost;
    }

    private Column ComposeGroup(Rarity rarity, IEnumerable<CountryManagerConfig> managers)
    {
        var cards = new Row { Gap = CardGap, Grow = 1, Across = Alignment.Fill };
        foreach (var manager in managers)
        {
            var item = new CountryManagerItemView(manager) { Width = CardWidth };
            _items.Add(item);
            cards.Add(item);
        }

        return new Column
        {
            Gap = 10,
            Children =
            [
                new Label { Term = rarity.ToString(), Style = Text.Strong, Colour = ManagerFile.ColourOf(rarity) },
                cards,
            ],
        };
    }

    private void Select(CountryManagerItemView item)
    {
        _selected = item.Manager;
        UpdateView();
    }

    private void UpdateWork(string countryKey, CountryManagerConfig manager, CountryManagerGlobalSaveData levels) => UpdateView();

    private void UpdateLevel(CountryManagerConfig manager, CountryManagerWorldSaveData copies, CountryManagerGlobalSaveData levels) =>
        UpdateView();

    /// <summary>Closes the screen when the player loses the country that it is about.</summary>
    private void LeaveLost(PlayerData loser, PlayerCountryData country)
    {
        if (country.Key == _countryKey && loser == _world.Me)
            CloseAsync().Forget();
    }

    private void UpdateView()
    {
        foreach (var item in _items)
        {
            item.IsSelected = item.Manager == _selected;
            item.Show(_world, _managers, _countryKey);
        }

        Selected.UpdateItem(_selected!, _countryKey);
        ShowPrices(_world.Me);
    }

    private void ShowPrices(PlayerData me)
    {
        foreach (var item in _items)
            item.ShowPrice(_shop.CanPurchaseManager(item.Manager.Key));
    }
}
