namespace Game.Diplomacy;

/// <summary>Researchers who do business with another country.</summary>
public sealed class BusinessMission : ForeignEconomicMission;
