using Foundation.Values;

namespace Game.Progress.Leaders;

/// <summary>A person who can lead a country.</summary>
public interface ILeaderInfo
{
    string Key { get; }
    string Name { get; }
    string Nickname { get; }
    string Slogan { get; }
    string Characteristic { get; }
    string Description { get; }
    Picture? FullImage { get; }
    Picture? EmblemImage { get; }

    /// <summary>The bonuses that the leader brings to his player.</summary>
    IReadOnlyList<IModificatorsInfo> Modificators { get; }
}
