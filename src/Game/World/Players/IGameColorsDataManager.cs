using Foundation.Values;
using Game.Configuration;

namespace Game.World.Players;

/// <summary>The colours that players have in a world.</summary>
public interface IGameColorsDataManager : IRemoteDataManager
{
    Colour GetPlayerColor(string hex);

    /// <summary>Whether the text is a colour, listed or not.</summary>
    bool HasColor(string hex);

    IColorData? GetPlayerColorData(string hex);

    IColorData GetRandomPlayerColorData();

    List<IColorData> GetAllPlayerColorsData();

    List<IColorData> GetAllPlayersColorsDataSortedByRandom();
}
