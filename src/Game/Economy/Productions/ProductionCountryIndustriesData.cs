using Game.Configuration.Keys;

namespace Game.Economy.Productions;

/// <summary>The six places for factories that a country has.</summary>
public sealed class ProductionCountryIndustriesData
{
    private readonly IndustrySlotState[] _states = new IndustrySlotState[BuildingKeys.Industries.Count];
    private readonly string?[] _resources = new string?[BuildingKeys.Industries.Count];

    /// <param name="resourceKeys">What the allowed factories make, in their order. More than there are places are left out.</param>
    public ProductionCountryIndustriesData(IReadOnlyList<string> resourceKeys)
    {
        for (var slot = 0; slot < Math.Min(resourceKeys.Count, _states.Length); slot++)
        {
            _states[slot] = IndustrySlotState.Allowed;
            _resources[slot] = resourceKeys[slot];
        }
    }

    public IndustrySlotState StateOf(string buildingKey) => SlotOf(buildingKey) is { } slot ? _states[slot] : IndustrySlotState.NotAllowed;

    public IndustrySlotState StateOfResource(string resourceKey)
    {
        var slot = Array.LastIndexOf(_resources, resourceKey);
        return slot < 0 ? IndustrySlotState.NotAllowed : _states[slot];
    }

    public void SetBuilt(string buildingKey)
    {
        if (SlotOf(buildingKey) is { } slot)
            _states[slot] = IndustrySlotState.Built;
    }

    private static int? SlotOf(string buildingKey)
    {
        for (var slot = 0; slot < BuildingKeys.Industries.Count; slot++)
            if (BuildingKeys.Industries[slot] == buildingKey)
                return slot;

        return null;
    }
}
