namespace Game.Progress.Leaders;

/// <summary>The leader of a player in a running game.</summary>
public interface IGameLeaderData
{
    ILeaderInfo Info { get; }
}
