using Engine.Widgets.Views;
using Game.Progress.Leaders;

namespace Client.Views.Progress;

/// <summary>What a bonus does.</summary>
public sealed class ModificatorsInfoDescriptionTextView : DataTextView<IModificatorsInfo>
{
    protected override string? TextOf(IModificatorsInfo bonus) => bonus.Description;
}
