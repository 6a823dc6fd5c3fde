using Game.World.Records;

namespace Game.Rewards.Managers;

/// <summary>All managers whom the player has in this world.</summary>
public sealed class CountryManagersWorldSaveData : ISavedRecord<CountryManagersWorldSaveData>
{
    public List<CountryManagerWorldSaveData> Managers { get; set; } = [];

    public void ClearAllManagers() => Managers.Clear();

    public void AddManager(CountryManagerWorldSaveData manager) => Managers.Add(manager);

    public CountryManagersWorldSaveData Copy() => new() { Managers = Managers.CopyAll() };
}
