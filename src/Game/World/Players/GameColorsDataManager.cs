using Foundation.Values;

namespace Game.World.Players;

/// <inheritdoc cref="IGameColorsDataManager"/>
public sealed class GameColorsDataManager : BaseColorsDataManager
{
    private IPlayerSelectColorsDataManager _playerSelectColors = null!;

    public void Construct(IPlayerSelectColorsDataManager playerSelectColors) => _playerSelectColors = playerSelectColors;

    public override string GetSaveFileName() => "GameColorsSettings.json";

    public override Colour GetPlayerColor(string hex) => base.GetPlayerColorData(hex)?.Color ?? _playerSelectColors.GetPlayerColor(hex);

    public override IColorData? GetPlayerColorData(string hex) => base.GetPlayerColorData(hex) ?? _playerSelectColors.GetPlayerColorData(hex);
}
