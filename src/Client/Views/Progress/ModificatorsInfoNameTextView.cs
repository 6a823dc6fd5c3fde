using Engine.Widgets.Views;
using Game.Progress.Leaders;

namespace Client.Views.Progress;

/// <summary>The name of a bonus.</summary>
public sealed class ModificatorsInfoNameTextView : DataTextView<IModificatorsInfo>
{
    protected override string? TextOf(IModificatorsInfo bonus) => bonus.Name;
}
