namespace Game.Diplomacy;

/// <summary>Sends people abroad, to do business or to steal.</summary>
public interface IForeignEconomicMissionProvider
{
    void Init();
}
