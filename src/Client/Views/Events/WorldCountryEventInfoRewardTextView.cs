using System.Globalization;
using Engine.Widgets.Views;
using Game.Events.Countries;

namespace Client.Views.Events;

/// <summary>How much relations gain when the player gives.</summary>
public sealed class WorldCountryEventInfoRewardTextView : DataTextView<IWorldCountryEventInfo>
{
    public string Prefix { get; set; } = "";
    public string Suffix { get; set; } = "";

    protected override string? TextOf(IWorldCountryEventInfo request) => Prefix + request.RewardRelations.ToString(CultureInfo.InvariantCulture) + Suffix;
}
