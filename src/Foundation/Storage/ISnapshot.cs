namespace Foundation.Storage;

/// <summary>A record that copies itself in plain code, so that a worker can write the copy while the game goes on.</summary>
public interface ISnapshot
{
    /// <summary>A copy that shares nothing that can still change.</summary>
    object TakeSnapshot();
}
