/*
 * Runs the cycle of policy cards for the player at this computer: a choice puts the effects of the
 * cards in force, time adds up, and at the end the effects are taken back and a new choice is
 * awaited. The state lives in the player's own PlayerPoliciesData, which Init fetches or creates;
 * before that, time and choices are ignored. UpdatePoliciesTime moves the clock,
 * SelectPoliciesCards sets it back to 0, and listeners follow through the events.
 */
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Rewards.Offers;
using Game.Session;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events.Policies;

/// <inheritdoc cref="IWorldPoliciesManager"/>
public sealed partial class WorldPoliciesManager : IWorldPoliciesManager
{
    private readonly ServiceValidator _validator = new();
    [Service] private IPoliciesDataManager _catalogue;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldEffectsManager _effects;
    [Service] private IServicesValidatorProvider _validators;
    [Service] private IVipService _vip;
    private PlayerPoliciesData? _policies;

    public event Action<PlayerPoliciesData>? OnActivatedPolicies;
    public event Action<PlayerPoliciesData>? OnUpdatedPolicies;
    public event Action? OnActivatedPolicesTimeOut;
    public event Action? OnUpdatedPoliciesTime;

    /// <summary>
    /// The length also limits a choice: 4 cards for a VIP, 3 for others.
    /// </summary>
    public IReadOnlyList<PolicyCardSlotType> PoliciesCardsSlots =>
        _vip.IsVip ? [PolicyCardSlotType.Default, PolicyCardSlotType.Default, PolicyCardSlotType.Vip, PolicyCardSlotType.Reward]
        : [PolicyCardSlotType.Default, PolicyCardSlotType.Default, PolicyCardSlotType.Reward];

    // Derived from saved data, so the choice comes again if the game was left before it.
    public bool IsWaitingForChoice => _policies is { PoliciesCards.Count: 0 } && GetLeftTimeUntilToNewPolicies() <= 0;

    public void Init()
    {
        _validators.AddValidator<IWorldPoliciesManager>(_validator);
        _policies = _players.GetMyPlayerData().Policies ??= new PlayerPoliciesData();
        if (_policies.PoliciesCards.Count > 0)
            Activate(_policies);
        else
            OnUpdatedPolicies.Tell(_policies);
    }

    public void UpdatePoliciesTime(float seconds)
    {
        if (_policies == null || !_validator.IsValid || IsWaitingForChoice)
            return;

        // With a refresh time of 100 and 99.5 passed, a step of 1 leaves -0.5 and ends the period.
        // The clock also runs before the first choice, with no cards in force.
        _policies.ActiveTime += seconds;
        if (GetLeftTimeUntilToNewPolicies() <= 0)
            End(_policies);

        OnUpdatedPoliciesTime.Tell();
    }

    public void SelectPoliciesCards(IReadOnlyList<IPoliciesCardInfo> cards)
    {
        if (_policies == null)
            return;

        // Has to come before PoliciesCards is replaced, since the effects to remove are found
        // through the old keys.
        TakeBack();
        _policies.PoliciesCards = [.. cards.Take(PoliciesCardsSlots.Count).Select(card => card.Key)];
        _policies.ActiveTime = 0;
        _policies.EndedCards.Clear();
        _policies.Counted.Clear();
        Activate(_policies);
    }

    public float GetLeftTimeUntilToNewPolicies() => _catalogue.GetPoliciesRefreshTimeSeconds() - (_policies?.ActiveTime ?? 0);

    /// <summary>
    /// Keys that the catalogue doesn't know give null, which OfType drops. A card chosen twice is
    /// listed twice.
    /// </summary>
    public List<IPoliciesCardInfo> GetCurrentPlayerSelectedPolicies() =>
        [.. (_policies?.PoliciesCards ?? []).Select(_catalogue.GetPoliciesCardInfo).OfType<IPoliciesCardInfo>()];

    private void Activate(PlayerPoliciesData policies)
    {
        foreach (var card in GetCurrentPlayerSelectedPolicies())
            _effects.ActivateEffect(EffectOf(card));

        OnActivatedPolicies.Tell(policies);
        OnUpdatedPolicies.Tell(policies);
    }

    private void End(PlayerPoliciesData policies)
    {
        // The effects go first, as the next line empties the list they are found by. The old keys
        // move to EndedCards and stay there until the next choice.
        TakeBack();
        (policies.EndedCards, policies.PoliciesCards) = (policies.PoliciesCards, []);
        OnUpdatedPolicies.Tell(policies);
        OnActivatedPolicesTimeOut.Tell();
    }

    private void TakeBack()
    {
        foreach (var card in GetCurrentPlayerSelectedPolicies())
            _effects.DeactivateEffect(EffectOf(card));
    }

    /// <summary>
    /// Built anew for each call, so deactivation passes another object than activation did, with
    /// the same player, source and card key.
    /// </summary>
    private EffectSendData EffectOf(IPoliciesCardInfo card) =>
        new(_players.GetMyPlayerData().Key, EffectKeys.PoliciesSource, new ModificatorsEffectData
        {
            Key = card.Key,
            Name = card.Name,
            Description = card.Description,
            Modificators = [.. card.Modificators],
            MergeSameModificators = false,
        });
}
