using Client.Hud;
using Client.Map.Marks;
using Client.Map.Units;
using Client.Screens.Buildings;
using Client.Screens.Country;
using Client.Shell;
using Engine.Input;
using Foundation.Services;
using Game.Exploration;
using Game.Influence;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Geography;

namespace Client.Map.Input;

/// <summary>Opens the right screen for a click on a country or on the menu around its capital.</summary>
public sealed partial class CountryMenus : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private WorldMap _map;
    [Service] private IWorldMouseManager _mouse;
    [Service] private IWorldMapCountriesCapitalsView _capitals;
    [Service] private IGameplayScreensManager _screens;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldExploringCountriesManager _explorations;
    [Service] private IWarZoneManager _warZone;
    [Service] private IWorldUnitsAttackManager _units;
    [Service] private ICountryMapInteractionValidator _validator;

    /// <summary>A click has no effect. Gives the country, and the name of the text with the reason.</summary>
    public event Action<IGameCountryData, string>? OnRefused;

    public void Initialize() => EnsureSubscribed();

    /// <summary>Whether a click on a country opens anything now.</summary>
    public bool Answers(IGameCountryData country) => WhyNot(country) is null;

    /// <summary>Opens what a click on a country opens.</summary>
    public void Visit(IGameCountryData country) => ShowCountryMenu(country, skipVisitPanel: false);

    protected override void SubscribeToEvents()
    {
        _capitals.OnClickedCapitalMark += OpenCircleMenu;
        _capitals.OnCapitalOptionSelected += OpenChosenScreen;
        if (_mouse.GetWorldMapCountryMouseInputHandler() is not { } clicks)
            return;

        clicks.OnCountryClick += Visit;
        clicks.OnCountryDoubleClick += Enter;
    }

    protected override void UnsubscribeFromEvents()
    {
        _capitals.OnClickedCapitalMark -= OpenCircleMenu;
        _capitals.OnCapitalOptionSelected -= OpenChosenScreen;
        if (_mouse.GetWorldMapCountryMouseInputHandler() is not { } clicks)
            return;

        clicks.OnCountryClick -= Visit;
        clicks.OnCountryDoubleClick -= Enter;
    }

    private void Visit(int countryIndex, int regionIndex, int buttonIndex)
    {
        if (IsFree(buttonIndex) && Find(countryIndex) is { } country)
            ShowCountryMenu(country, skipVisitPanel: false);
    }

    private void Enter(int countryIndex, int regionIndex, int buttonIndex)
    {
        if (IsFree(buttonIndex) && Find(countryIndex) is { } country)
            ShowCountryMenu(country, skipVisitPanel: true);
    }

    /// <summary>Only the left button opens menus, and not while a unit aims, or a battle or a revolt is shown.</summary>
    private bool IsFree(int buttonIndex) =>
        buttonIndex == (int)PointerButton.Left
        && !_units.IsWorldUnitStartAttack
        && _screens.GetUIScreen<GameplayScreen>() is not { IsAside: true };

    private void ShowCountryMenu(IGameCountryData country, bool skipVisitPanel)
    {
        _screens.CloseCountryVisitPanel();
        if (WhyNot(country) is { } reason)
        {
            OnRefused?.Invoke(country, reason);
            return;
        }

        var me = _players.GetMyPlayerData();
        var isMine = country.CurrentOwnerKey == me.Key;
        var isHome = country.Key == me.BaseCountryKey;
        var isExplored = me.IsCountryExplored(country.Key);
        if (skipVisitPanel || (isHome && !isMine))
            _screens.ShowCountry(country);
        else if (isMine && (isExplored || isHome))
            _screens.ShowCountryVisitPanel(country, CountryVisitType.MyCountry);
        else
            _screens.ShowCountryVisitPanel(country, isExplored ? CountryVisitType.Explored : CountryVisitType.Unexplored);
    }

    private string? WhyNot(IGameCountryData country) =>
        !_warZone.CanInteractWith(country) ? Terms.BattleThere
        : _explorations.IsPlayerExploringCountryInProcessing(country.Key) && !_explorations.IsPlayerCountryExplored(country.Key)
            ? Terms.ExplorersThere
        : !_validator.CanInteractWithCountry(country.Key) ? Terms.LessonElsewhere
        : null;

    private void OpenCircleMenu(CountryCitylWorldMark mark)
    {
        if (_countries.GetCountryGameData(mark.CountryKey) is not { } country)
            return;

        if (_units.IsWorldUnitStartAttack)
        {
            _units.Strike(country, mark.Place);
            return;
        }

        _screens.CloseCountryVisitPanel();
        if (!_warZone.CanInteractWith(country))
        {
            OnRefused?.Invoke(country, Terms.BattleThere);
            return;
        }

        mark.ShowOrHideCircleMenu();
    }

    private void OpenChosenScreen(CircleMenuClickData choice)
    {
        if (_countries.GetCountryGameData(choice.CountryKey) is not { } country)
            return;

        switch (choice.CircleScreen)
        {
            case CircleScreen.Influence:
                _screens.ShowCountryInfluenceScreen(country, SphereOfInfluenceType.Religion);
                break;
            case CircleScreen.Production:
                _screens.ShowCountryBuildingsScreen(country, CountryBuildingScreenType.Production);
                break;
            case CircleScreen.Trading:
                _screens.ShowCountryBuildingsScreen(country, CountryBuildingScreenType.Transportation);
                break;
            case CircleScreen.ColonizeOrArmy when _countries.GetMyCountryGameData() is { } home:
                if (choice.OwnerKey == home.CurrentOwnerKey)
                    _screens.ShowCountryUpgradeArmyScreen(country);
                else
                    _screens.ShowCountryPreWarScreen(home, country);
                break;
        }
    }

    private IGameCountryData? Find(int countryIndex) =>
        countryIndex >= 0 && countryIndex < _map.Countries.Count ? _countries.GetCountryGameData(_map.Countries[countryIndex].Key) : null;
}
