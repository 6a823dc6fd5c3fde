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

    /// <summary>Follows this number in the log, for whoever wonders where a price comes from.</summary>
    void SetLoggingSettings(string? loggingTag, AdvancedFloat.LoggingFlags loggingFlags);
}
