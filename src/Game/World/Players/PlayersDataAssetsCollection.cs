using Game.Configuration;

namespace Game.World.Players;

/// <inheritdoc cref="IPlayersDataAssetsCollection"/>
public sealed class PlayersDataAssetsCollection : BaseShippedAssets<PlayersSettingsData>, IPlayersDataAssetsCollection
{
    protected override string FileName => "Players.json";

    public IReadOnlyList<PlayerPresetSettingsData> GetAllPlayers() => Data.Players;
}
