using System.Globalization;
using System.Runtime.InteropServices;
using Foundation.Logging;

namespace Foundation.Numbers;

/// <summary>A number of the game that modifiers change: a price, an income, the strength of an army.</summary>
public interface IAdvancedFloat
{
    event EventHandler<float>? OnValueChanged;
    event EventHandler<FloatModificator>? OnModificatorAdded;
    event EventHandler<FloatModificator>? OnModificatorRemoved;

    /// <summary>Whether something changed since <see cref="Value"/> was worked out.</summary>
    bool NeedsRecalculation { get; }

    /// <summary>The number with all its modifiers, as of the last <see cref="Recalculate"/>.</summary>
    float Value { get; }

    float InitialValue { get; }

    /// <summary>Whether adding a modifier that is there already changes nothing.</summary>
    bool AddModificatorOnceOnly { get; set; }

    string LoggingTag { get; }
    AdvancedFloat.LoggingFlags Logging { get; }

    /// <summary>Those of order 0 to 9, which add up within their order.</summary>
    List<FloatModificator> GetAllOrderedModificators();

    /// <summary>Those below order 0, which work one after the other before all others. The live list.</summary>
    List<FloatModificator> GetEarlyModificators();

    /// <summary>Those above order 9, which work one after the other after all others. The live list.</summary>
    List<FloatModificator> GetLateModificators();

    IEnumerable<FloatModificator> GetAllModificators();

    /// <summary>The live list of one order from 0 to 9, or none if there never was one.</summary>
    List<FloatModificator>? GetOrderedModificators(int order);

    void SetInitialValue(float newValue, bool autoRecalculate);
    void AddModificator(FloatModificator modificator, bool autoRecalculate);
    void RemoveModificator(FloatModificator modificator, bool autoRecalculate);
    void RemoveAllModificators(bool autoRecalculate);

    /// <summary>Works the value out, if anything changed.</summary>
    void Recalculate();

    /// <summary>Writes each change of this number to the log, to find out where a price comes from.</summary>
    void SetLoggingSettings(string? loggingTag, AdvancedFloat.LoggingFlags loggingFlags);
}

/// <inheritdoc cref="IAdvancedFloat"/>
public class AdvancedFloat : IAdvancedFloat
{
    private const int HighestGroupedOrder = 9;

    // Made with their first modifier: the world has thousands of such numbers, and most have none.
    private List<FloatModificator>? _earlyModificators;
    private List<FloatModificator>?[]? _groupedModificators;
    private List<FloatModificator>? _lateModificators;
    private bool _earlyModificatorsNeedSort;
    private bool _lateModificatorsNeedSort;

    // Not a number until a modifier has changed the initial value for the first time.
    private float _cachedValue = float.NaN;
    private string? _loggingTag;

    public AdvancedFloat() { }

    public AdvancedFloat(float initialValue, bool addModificatorOnceOnly)
    {
        InitialValue = initialValue;
        AddModificatorOnceOnly = addModificatorOnceOnly;
    }

    /// <summary>Which parts of a number are logged when they change.</summary>
    [Flags]
    public enum LoggingFlags
    {
        None = 0,
        Modificators = 1,
        Value = 2,
        InitialValue = 4,
    }

    public event EventHandler<float>? OnValueChanged;
    public event EventHandler<FloatModificator>? OnModificatorAdded;
    public event EventHandler<FloatModificator>? OnModificatorRemoved;

    public bool NeedsRecalculation { get; private set; }
    public float Value => float.IsNaN(_cachedValue) ? InitialValue : _cachedValue;
    public float InitialValue { get; private set; }
    public bool AddModificatorOnceOnly { get; set; } = true;
    public string LoggingTag => string.IsNullOrEmpty(_loggingTag) ? "" : $"[{_loggingTag}]";
    public LoggingFlags Logging { get; private set; }

    public List<FloatModificator> GetEarlyModificators() => _earlyModificators ??= [];
    public List<FloatModificator> GetLateModificators() => _lateModificators ??= [];
    public List<FloatModificator>? GetOrderedModificators(int order) => _groupedModificators?[order];
    public List<FloatModificator> GetAllOrderedModificators() => [.. (_groupedModificators ?? []).SelectMany(group => group ?? [])];

    public IEnumerable<FloatModificator> GetAllModificators() =>
        [.. _earlyModificators ?? [], .. GetAllOrderedModificators(), .. _lateModificators ?? []];

    public void SetInitialValue(float newValue, bool autoRecalculate)
    {
        InitialValue = newValue;
        if (Logging.HasFlag(LoggingFlags.InitialValue))
            Log($"Initial Value: {newValue}");

        SetDirty(autoRecalculate);
    }

    public void AddModificator(FloatModificator modificator, bool autoRecalculate)
    {
        var modificators = ListFor(modificator.Order) ?? MakeListFor(modificator.Order);
        if (AddModificatorOnceOnly && modificators.Contains(modificator))
            return;

        modificators.Add(modificator);
        _earlyModificatorsNeedSort |= modificators == _earlyModificators;
        _lateModificatorsNeedSort |= modificators == _lateModificators;

        if (Logging.HasFlag(LoggingFlags.Modificators))
            Log($"Modificator added: {modificator}");

        OnModificatorAdded?.Invoke(this, modificator);
        SetDirty(autoRecalculate);
    }

    public void RemoveModificator(FloatModificator modificator, bool autoRecalculate)
    {
        if (ListFor(modificator.Order)?.Remove(modificator) != true)
            return;

        if (Logging.HasFlag(LoggingFlags.Modificators))
            Log($"Modificator removed: {modificator}");

        OnModificatorRemoved?.Invoke(this, modificator);
        SetDirty(autoRecalculate);
    }

    public void RemoveAllModificators(bool autoRecalculate)
    {
        (_earlyModificators, _groupedModificators, _lateModificators) = (null, null, null);
        SetDirty(autoRecalculate);
    }

    public void SetDirty(bool willRecalculate)
    {
        NeedsRecalculation = true;
        if (willRecalculate)
            Recalculate();
    }

    public void Recalculate()
    {
        if (!NeedsRecalculation)
            return;

        Sort(_earlyModificators, ref _earlyModificatorsNeedSort);
        Sort(_lateModificators, ref _lateModificatorsNeedSort);

        var value = ApplyOneByOne(InitialValue, _earlyModificators);
        foreach (var group in _groupedModificators ?? [])
        {
            if (group != null)
                value = FloatModificator.ApplyModificators(value, CollectionsMarshal.AsSpan(group));
        }

        value = ApplyOneByOne(value, _lateModificators);
        NeedsRecalculation = false;
        if (value == Value)
            return;

        _cachedValue = value;
        if (Logging.HasFlag(LoggingFlags.Value))
            Log($"Value: {value}");

        OnValueChanged?.Invoke(this, Value);
    }

    public void SetLoggingSettings(string? loggingTag, LoggingFlags loggingFlags)
    {
        _loggingTag = loggingTag;
        Logging = loggingFlags;
    }

    private static void Sort(List<FloatModificator>? modificators, ref bool needsSort)
    {
        if (needsSort)
            modificators?.Sort(FloatModificator.OrderComparison);

        needsSort = false;
    }

    private static float ApplyOneByOne(float value, List<FloatModificator>? modificators)
    {
        foreach (var modificator in CollectionsMarshal.AsSpan(modificators))
            value = FloatModificator.ApplyModificators(value, modificator);

        return value;
    }

    private List<FloatModificator>? ListFor(int order) => order switch
    {
        < 0 => _earlyModificators,
        > HighestGroupedOrder => _lateModificators,
        _ => _groupedModificators?[order],
    };

    private List<FloatModificator> MakeListFor(int order) => order switch
    {
        < 0 => _earlyModificators = [],
        > HighestGroupedOrder => _lateModificators = [],
        _ => (_groupedModificators ??= new List<FloatModificator>?[HighestGroupedOrder + 1])[order] = [],
    };

    // Written at every level of the log, since logging was switched on for this number.
    private void Log(FormattableString message) =>
        LoggingSystem.Sink.Write(new LogEntry(
            LogSeverity.Information, $"[{GetType().Name}]{LoggingTag} {message.ToString(CultureInfo.InvariantCulture)}"));
}
