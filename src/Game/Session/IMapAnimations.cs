namespace Game.Session;

/// <summary>What the player may watch before the rules go on.</summary>
public interface IMapAnimations
{
    /// <summary>Shows the player's country when the world opens.</summary>
    Task FlyIn(string countryKey);
}

/// <summary>A world that nobody watches: everything is over at once.</summary>
public sealed class NoAnimations : IMapAnimations
{
    public Task FlyIn(string countryKey) => Task.CompletedTask;
}
