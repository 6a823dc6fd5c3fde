namespace Game.NewGame.CustomGames;

/// <summary>A custom game read from the player's folder, or why it can't be read.</summary>
public sealed record CustomDataLoadResult(CustomData? Data, string? ErrorMessage)
{
    public bool IsSuccessful => Data != null;

    public static CustomDataLoadResult Success(CustomData data) => new(data, null);

    public static CustomDataLoadResult Failure(string message) => new(null, message);
}
