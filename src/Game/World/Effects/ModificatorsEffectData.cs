using Foundation.Numbers;

namespace Game.World.Effects;

/// <summary>An effect that gives its owner modifiers.</summary>
public interface IModificatorsEffectData : IEffectData
{
    /// <summary>The modifiers count only for the country that brings them.</summary>
    bool IsLocal { get; }

    IReadOnlyList<TagsFloatModificator> Modificators { get; }

    /// <summary>
    /// Whether the modifiers are merged with others of their kind. Their values add up in any case, and each is removed with its effect.
    /// </summary>
    bool MergeSameModificators { get; set; }
}

/// <inheritdoc cref="IModificatorsEffectData"/>
public class ModificatorsEffectData : EffectData, IModificatorsEffectData
{
    public bool IsLocal { get; set; }
    public List<TagsFloatModificator> Modificators { get; set; } = [];
    public bool MergeSameModificators { get; set; } = true;

    IReadOnlyList<TagsFloatModificator> IModificatorsEffectData.Modificators => Modificators;

    public override EffectData Copy()
    {
        var copy = (ModificatorsEffectData)base.Copy();
        copy.Modificators = [.. Modificators.Select(modificator => new TagsFloatModificator(modificator))];
        return copy;
    }

    /// <summary>Effects of the catalogue are shared, so one that counts for a single country is copied for it.</summary>
    public override EffectData For(string countryKey)
    {
        if (!IsLocal)
            return this;

        var local = (ModificatorsEffectData)base.Copy();
        local.Modificators = Modificators.ConvertAll(
            modificator => new TagsFloatModificator(
                modificator.Type, modificator.Value, modificator.Order, modificator.Tags.Append(countryKey)));
        return local;
    }
}

/// <summary>Modifiers that last from one date of the game's calendar to another.</summary>
public class TimedModificatorsEffectData : ModificatorsEffectData
{
    public DateTime StartTime { get; set; }
    public DateTime EndTime { get; set; }
}

/// <summary>Modifiers that are given again every few months until the end date.</summary>
public sealed class TimedModificatorsWithIntervalEffectData : TimedModificatorsEffectData
{
    public int IntervalTimeMonths { get; set; }
}
