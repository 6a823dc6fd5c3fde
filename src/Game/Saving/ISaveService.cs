namespace Game.Saving;

/// <summary>Keeps the list of saved games.</summary>
public interface ISaveService
{
    Task InitAsync();
}
