namespace Game.World.Records;

/// <summary>A part of the saved world, which can copy itself so that a worker writes the copy while the game goes on.</summary>
public interface ISavedRecord<out T>
{
    /// <summary>A copy that shares nothing that can still change.</summary>
    T Copy();
}
