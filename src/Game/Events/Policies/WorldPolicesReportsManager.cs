/*
 * Turns the counts kept in the player's policy record into one report for each distinct card. The
 * policies manager's events drive it: an activation stops the handlers and starts those of the
 * chosen cards, a time-out stops them again, and an update hands over the record that
 * GetCurrentProcessingReports reads. Initialize has to subscribe before the policies manager
 * raises its first events, or the reports stay on an empty record until the next update.
 */
using Foundation.Services;
using Game.Texts;
using Game.World.Records;

namespace Game.Events.Policies;

/// <summary>What a policy has done in its period, in one sentence.</summary>
public sealed record WorldPoliceReportData(string PoliceKey, string ReportText);

/// <summary>Counts what policies do, and writes the report.</summary>
public interface IWorldPolicesReportsManager
{
    /// <summary>One for each policy in force, or, before the next choice, of the last period.</summary>
    List<WorldPoliceReportData> GetCurrentProcessingReports();
}

/// <inheritdoc cref="IWorldPolicesReportsManager"/>
public sealed partial class WorldPolicesReportsManager : BaseDisposableEventSubscriber, IWorldPolicesReportsManager, IInitializable
{
    [Service] private IWorldPoliciesManager _policies;
    [Service] private IPoliciesDataManager _catalogue;
    [Service] private IPoliciesLocalization _texts;
    [Service] private IReadOnlyList<BaseWorldPoliceReportHandler> _handlers;
    private PlayerPoliciesData _record = new();

    public void Initialize() => EnsureSubscribed();

    public List<WorldPoliceReportData> GetCurrentProcessingReports()
    {
        // Ended cards are read only while none is in force. A card chosen twice becomes one report
        // with Times at 2.
        var keys = _record.PoliciesCards.Count > 0 ? _record.PoliciesCards : _record.EndedCards;
        return
        [
            .. keys.GroupBy(key => key)
                .Select(chosen => (Card: _catalogue.GetPoliciesCardInfo(chosen.Key), Times: chosen.Count()))
                .Where(chosen => chosen.Card != null)
                .Select(chosen => new WorldPoliceReportData(chosen.Card!.Key, Write(chosen.Card, chosen.Times))),
        ];
    }

    protected override void SubscribeToEvents()
    {
        _policies.OnActivatedPolicies += StartReports;
        _policies.OnUpdatedPolicies += Follow;
        _policies.OnActivatedPolicesTimeOut += StopCounting;
    }

    protected override void UnsubscribeFromEvents()
    {
        _policies.OnActivatedPolicies -= StartReports;
        _policies.OnUpdatedPolicies -= Follow;
        _policies.OnActivatedPolicesTimeOut -= StopCounting;
    }

    private void Follow(PlayerPoliciesData policies) => _record = policies;

    private void StartReports(PlayerPoliciesData policies)
    {
        // Handlers of the last choice must stop first, since the loop below starts only those of
        // the new cards.
        StopCounting();
        foreach (var card in _policies.GetCurrentPlayerSelectedPolicies())
            HandlerOf(card)?.StartReport(policies);
    }

    private void StopCounting()
    {
        foreach (var handler in _handlers)
            handler.CompleteReport();
    }

    /// <summary>
    /// The first modificator alone decides, and its tags must equal the handler's as a set. A card
    /// without modificators has no handler.
    /// </summary>
    private BaseWorldPoliceReportHandler? HandlerOf(IPoliciesCardInfo card) =>
        _handlers.FirstOrDefault(handler => card.Modificators.Count > 0 && card.Modificators[0].TagsSet.SetEquals(handler.Tags));

    private string Write(IPoliciesCardInfo card, int times)
    {
        var sentence = _texts.GetPolicyReport(card.Key) ?? "";
        if (HandlerOf(card) is not { } handler)
            return sentence;

        // The drawbacks of a card have other tags, and must not reduce its shown use.
        var bonus = card.Modificators
            .Where(modificator => modificator.TagsSet.SetEquals(handler.Tags))
            .Sum(modificator => modificator.Value) * times;
        // With 200 counted and a share of 0.1, the figure is 20.
        var figures = handler.Figures.Select(figure => _record.Counted.GetValueOrDefault(figure) * handler.ShareOf(bonus)).ToArray();
        // One figure of 1 or more is enough for the full sentence. A handler needs at least one
        // figure, as the first one names the "no_" text.
        return figures.All(figure => figure < 1)
            ? _texts.GetPolicyReport($"no_{handler.Figures[0]}") ?? ""
            : string.Format(null, sentence, [.. figures.Select(figure => (object)handler.Write(figure))]);
    }
}
