using System.Collections.ObjectModel;
using Foundation.Numbers;

namespace Toolbox.Numbers;

/// <summary>
/// A number with its modifiers, as the game's data describes it. After a change to the list, call <see cref="Validate"/>.
/// </summary>
public sealed class AdvancedFloatAsset : Collection<FloatModificator>
{
    public AdvancedFloatAsset(string name, float initialValue, AdvancedFloat.LoggingFlags loggingFlags = AdvancedFloat.LoggingFlags.None)
    {
        AdvancedFloat = new AdvancedFloat(initialValue, addModificatorOnceOnly: true);
        AdvancedFloat.SetLoggingSettings(name, loggingFlags);
    }

    public AdvancedFloat AdvancedFloat { get; }

    /// <summary>Gives the number exactly the modifiers of the list.</summary>
    public void Validate()
    {
        AdvancedFloat.RemoveAllModificators(autoRecalculate: false);
        foreach (var modificator in this)
            AdvancedFloat.AddModificator(modificator, autoRecalculate: false);

        AdvancedFloat.Recalculate();
    }
}
