using System.Runtime.InteropServices;

namespace Foundation.Numbers;

/// <summary>Works out prices, incomes and strengths from a base and the modifiers that apply to it.</summary>
public static class AdvancedFloatTool
{
    /// <param name="sameModificatorsApplied">Despite its name: true counts a modifier that is listed twice only once.</param>
    public static TaggedAdvencedFloat GetValueWithModificators(
        float baseValue, List<ITagsFloatModificator>? modificators, bool sameModificatorsApplied = false)
    {
        var result = new TaggedAdvencedFloat(baseValue, sameModificatorsApplied);
        foreach (var modificator in modificators ?? [])
        {
            if (modificator is FloatModificator known)
                result.AddModificator(known, autoRecalculate: false);
        }

        result.Recalculate();
        return result;
    }

    /// <summary>The value of <see cref="GetValueWithModificators"/> alone, without garbage: for what is asked again and again.</summary>
    public static float CalculateWithModificators(
        float baseValue, List<ITagsFloatModificator>? modificators, bool sameModificatorsApplied = false)
    {
        var all = CollectionsMarshal.AsSpan(modificators);
        var sum = new ModificatorsSum();
        for (var index = 0; index < all.Length; index++)
        {
            if (all[index] is not FloatModificator modificator || sameModificatorsApplied && IsAmong(all[..index], modificator))
                continue;

            // Nearly all modifiers of the game have order 0 and simply add up.
            if (modificator.Order != 0)
                return GetValueWithModificators(baseValue, modificators, sameModificatorsApplied).Value;

            sum.Add(modificator);
        }

        return sum.ApplyTo(baseValue);
    }

    private static bool IsAmong(ReadOnlySpan<ITagsFloatModificator> modificators, FloatModificator sought)
    {
        foreach (var modificator in modificators)
        {
            if (ReferenceEquals(modificator, sought))
                return true;
        }

        return false;
    }
}
