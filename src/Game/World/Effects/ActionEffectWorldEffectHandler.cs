using Foundation.Logging;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Exploration;
using Game.Session;
using Game.World.Countries;

namespace Game.World.Effects;

/// <summary>Something that happens at a date, and may be undone at another.</summary>
public sealed class ActionTimedEffectData : TimedModificatorsEffectData
{
    public string ActionKey { get; set; } = "";

    /// <summary>The action is undone when the year of the end date begins.</summary>
    public bool HasDuration { get; set; }
}

/// <summary>An action that an effect starts, and how it is undone.</summary>
public sealed record GeneralAction(Action Action, Action UndoAction);

/// <summary>Starts actions at once, and undoes them when the year of their end date begins.</summary>
public sealed class ActionEffectWorldEffectHandler : BaseWorldEffectHandler
{
    /// <summary>Seconds from one explored country to the next, so that the map is redrawn step by step.</summary>
    private const float SecondsBetweenCountries = 0.01f;

    private readonly List<ActionTimedEffectData> _running = [];

    private Dictionary<string, GeneralAction> _allActions = [];
    private IGameDateService _date = null!;

    public void Construct(IGameDateService date, IWorldExploringCountriesManager explorations, IWorldCountriesManager countries)
    {
        _date = date;
        _allActions = new()
        {
            [EffectKeys.ExploreAllCountries] = new(
                () => explorations.ExploreAllCountries(SecondsBetweenCountries).Forget(),
                () => explorations.HideAllCountries(SecondsBetweenCountries).Forget()),
            [EffectKeys.ColonizeColoniesOnWin] = new(
                countries.ActivateColonizationColoniesOfCountry,
                countries.DeactivateColonizationColoniesOfCountry),
        };
    }

    public override bool IsEffectCanBeProcessed(IEffectData effect) => effect is ActionTimedEffectData;

    public override void ActivateEffect(EffectSendData effect)
    {
        var action = (ActionTimedEffectData)effect.Effect;
        if (Find(action) is not { } known)
            return;

        if (action.HasDuration)
        {
            // The story sends its effects again each year.
            if (_running.Exists(running => IsSame(running, action)))
                return;

            _running.Add(action);
        }

        known.Action();
    }

    public override void DeactivateEffect(EffectSendData effect) => Undo((ActionTimedEffectData)effect.Effect);

    protected override void SubscribeToEvents() => _date.OnYearChanged += UndoFinished;

    protected override void UnsubscribeFromEvents() => _date.OnYearChanged -= UndoFinished;

    private static bool IsSame(ActionTimedEffectData one, ActionTimedEffectData other) =>
        (one.Key, one.ActionKey, one.EndTime) == (other.Key, other.ActionKey, other.EndTime);

    private void UndoFinished(int year)
    {
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i].EndTime.Year <= year)
                Undo(_running[i--]);
        }
    }

    private void Undo(ActionTimedEffectData action)
    {
        _running.RemoveAll(running => IsSame(running, action));
        Find(action)?.UndoAction();
    }

    private GeneralAction? Find(ActionTimedEffectData action)
    {
        if (_allActions.TryGetValue(action.ActionKey, out var known))
            return known;

        LoggingSystem.LogError(
            $"The effect '{action.Key}' wants the action '{action.ActionKey}', which doesn't exist. There are: "
                + $"{string.Join(", ", _allActions.Keys)}",
            LogChannel.GameService);
        return null;
    }
}
