namespace Game.Session;

/// <summary>What the player may watch before the rules go on.</summary>
public interface IMapAnimations
{
    /// <summary>Shows the player's country when the world opens.</summary>
    Task FlyIn(string countryKey);
}
