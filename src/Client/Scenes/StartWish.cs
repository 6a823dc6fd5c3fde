namespace Client.Scenes;

/// <summary>Where a player who knows what he wants is led at once.</summary>
/// <param name="Country">Begins a new game as this country, given by its name or key.</param>
/// <param name="Continues">Goes on with the game that was saved last.</param>
public sealed record StartWish(string? Country = null, bool Continues = false)
{
    /// <summary>Whether the menu is left out.</summary>
    public bool IsForWorld => Continues || Country != null;
}
