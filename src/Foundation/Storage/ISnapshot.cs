namespace Foundation.Storage;

/// <summary>A record that copies itself in plain code, fast enough for the main thread, so that a worker can write it while the game goes on.</summary>
public interface ISnapshot
{
    /// <summary>A copy that shares nothing that can still change.</summary>
    object TakeSnapshot();
}
