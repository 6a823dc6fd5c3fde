namespace Game.Session;

/// <summary>A world that nobody watches: everything is over at once.</summary>
public sealed class NoAnimations : IMapAnimations
{
    public Task FlyIn(string countryKey) => Task.CompletedTask;
}
