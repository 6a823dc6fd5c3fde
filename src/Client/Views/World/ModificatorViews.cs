using Engine.Widgets.Views;
using Game.Progress.Leaders;

namespace Client.Views.World;

/// <summary>Fills all views of a bonus.</summary>
public sealed class ModificatorsInfoViewsAdapter : ViewsAdapter<IModificatorsInfo>;

/// <summary>The name of a bonus.</summary>
public sealed class ModificatorsInfoNameTextView : DataTextView<IModificatorsInfo>
{
    protected override string? TextOf(IModificatorsInfo bonus) => bonus.Name;
}

/// <summary>What a bonus does.</summary>
public sealed class ModificatorsInfoDescriptionTextView : DataTextView<IModificatorsInfo>
{
    protected override string? TextOf(IModificatorsInfo bonus) => bonus.Description;
}
