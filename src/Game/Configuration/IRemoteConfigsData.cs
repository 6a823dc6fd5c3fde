namespace Game.Configuration;

/// <summary>The root of one data set of the game.</summary>
public interface IRemoteConfigsData
{
    int Version { get; }

    /// <summary>Whether the game can be played with it.</summary>
    bool IsValidate { get; }
}
