namespace Game.NewGame;

/// <summary>How strong the first three armies of a country are at one level of wealth.</summary>
public sealed class ArmyPowerSettings
{
    public int SoldiersPower { get; set; }
    public int DronesPower { get; set; }
    public int TanksPower { get; set; }
}
