namespace Game.Rewards.Offers;

/// <summary>Where players rate the game in a shop. No shop has it yet, so all that follows is thanks.</summary>
public sealed class StoreReview
{
    /// <summary>The answer of a shop without an error.</summary>
    public const string NoError = "none";

    public Task<string> Launch() => Task.FromResult(NoError);
}
