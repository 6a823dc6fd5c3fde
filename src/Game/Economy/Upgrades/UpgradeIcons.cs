using Game.Configuration;

namespace Game.Economy.Upgrades;

/// <summary>Gives upgrade tracks their pictures, which no data set holds.</summary>
public static class UpgradeIcons
{
    public static void SetIcons(this IGamePictures pictures, params IEnumerable<UpgradeData?> tracks)
    {
        foreach (var track in tracks)
            track?.Icon = pictures.Get(track.Key, "upgrade");
    }
}
