using Game.World.Records;

namespace Game.Events.Policies;

/// <summary>A place for a card. The player opens some of them by a ticket, or by the courier.</summary>
public enum PolicyCardSlotType
{
    Default = 1,
    Reward = 2,
    Vip = 3,
}

/// <summary>
/// Lets the player choose a few policies, which hold for some minutes. Then he has to choose again; until then no policy holds and the time
/// stands still.
/// </summary>
public interface IWorldPoliciesManager
{
    /// <summary>Policies have begun: new ones, or those of a loaded game.</summary>
    event Action<PlayerPoliciesData>? OnActivatedPolicies;

    event Action<PlayerPoliciesData>? OnUpdatedPolicies;

    /// <summary>The time of the cards is over, and the player has to choose.</summary>
    event Action? OnActivatedPolicesTimeOut;

    event Action? OnUpdatedPoliciesTime;

    /// <summary>In the order in which they are filled.</summary>
    IReadOnlyList<PolicyCardSlotType> PoliciesCardsSlots { get; }

    /// <summary>Whether nothing goes on until the player chooses.</summary>
    bool IsWaitingForChoice { get; }

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdatePoliciesTime(float seconds);

    /// <summary>Starts policies for one period. A card may be chosen more than once, and then counts as often.</summary>
    void SelectPoliciesCards(IReadOnlyList<IPoliciesCardInfo> cards);

    /// <summary>Seconds until the player chooses again.</summary>
    float GetLeftTimeUntilToNewPolicies();

    /// <summary>The cards in force.</summary>
    List<IPoliciesCardInfo> GetCurrentPlayerSelectedPolicies();
}
