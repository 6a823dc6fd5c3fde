using Foundation.Services;
using Game.Economy.Productions;
using Game.Economy.Science;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Military.Units;
using Game.NewGame;
using Game.World.Buildings;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Lets a country that has changed hands start anew: with fresh armies and without what the last owner had built.</summary>
public sealed class WorldCountriesColonizeHandler : BaseDisposableEventSubscriber, IInitializable
{
    private IWorldCountriesManager _countries = null!;
    private IWorldMapUnitsManager _mapUnits = null!;
    private IWorldArmyManager _armies = null!;
    private IWorldMedicineManager _medicine = null!;
    private IWorldProductionsManager _productions = null!;
    private IWorldScienceManager _science = null!;
    private IWorldBuildingsManager _buildings = null!;
    private BuildingsGameplaySettingsDataGenerator _buildingsGenerator = null!;
    private IWorldSpheresOfInfluenceProviderManager _spheres = null!;

    public void Construct(
        IWorldCountriesManager countries,
        IWorldMapUnitsManager mapUnits,
        IWorldArmyManager armies,
        IWorldMedicineManager medicine,
        IWorldProductionsManager productions,
        IWorldScienceManager science,
        IWorldBuildingsManager buildings,
        BuildingsGameplaySettingsDataGenerator buildingsGenerator,
        IWorldSpheresOfInfluenceProviderManager spheres)
    {
        _countries = countries;
        _mapUnits = mapUnits;
        _armies = armies;
        _medicine = medicine;
        _productions = productions;
        _science = science;
        _buildings = buildings;
        _buildingsGenerator = buildingsGenerator;
        _spheres = spheres;
    }

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents() => _countries.OnPlayerColonizedCountry += BeginAnew;

    protected override void UnsubscribeFromEvents() => _countries.OnPlayerColonizedCountry -= BeginAnew;

    private void BeginAnew(PlayerCountryData country, PlayerData loser, PlayerData owner)
    {
        _mapUnits.DestroyAllCountryWorldArmyUnits(country.Key, loser.Key);
        _armies.GenerateArmiesToColonizedCountry(country.Key, owner.Key);
        _medicine.GenerateNewMedicineToCountry(country);
        _productions.ResetCountryProduction(country.Key);
        _science.ResetCountryScience(country.Key);
        _buildings.ReplaceCountryBuildings(country.Key, _buildingsGenerator.GenerateDefaultPlayerColonizedCountryBuildings());

        // The followers of the loser went with him, temples and all. Everybody else keeps his, and so does the new owner: he may have won
        // the country by them.
        foreach (var sphere in _spheres.GetAllWorldSphereOfInfluenceManagers())
            if (sphere.GetCountrySphereOfInfluenceByOwner(country, owner.Key) == null)
                sphere.AddSphereOfInfluenceToCountry(country.Key, owner.Key);

        foreach (var player in (PlayerData[])[owner, loser])
            if (_countries.GetCountryData(player.BaseCountryKey) is { } home && home.CurrentOwnerPlayerKey == player.Key)
                _armies.UpdateOwnerCountryArmyCapacity(home);
    }
}
