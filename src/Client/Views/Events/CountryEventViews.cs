using System.Globalization;
using Engine.Widgets.Views;
using Foundation.Values;
using Game.Events.Countries;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>Fills all views of a request.</summary>
public sealed class WorldCountryEventInfoViewsAdapter : ViewsAdapter<IWorldCountryEventInfo>;

/// <summary>What a country asks for.</summary>
public sealed class WorldCountryEventInfoNameTextView : DataTextView<IWorldCountryEventInfo>
{
    private ICountriesEventsLocalization _texts = null!;

    public void Construct(ICountriesEventsLocalization texts) => _texts = texts;

    protected override string? TextOf(IWorldCountryEventInfo request) => _texts.GetEventName(request.Key);
}

/// <summary>Why a country asks.</summary>
public sealed class WorldCountryEventInfoDescriptionTextView : DataTextView<IWorldCountryEventInfo>
{
    private ICountriesEventsLocalization _texts = null!;

    public void Construct(ICountriesEventsLocalization texts) => _texts = texts;

    protected override string? TextOf(IWorldCountryEventInfo request) => _texts.GetEventDescription(request.Key);
}

/// <summary>The picture of a request.</summary>
public sealed class WorldCountryEventInfoImageView : DataImageView<IWorldCountryEventInfo>
{
    protected override Picture? PictureOf(IWorldCountryEventInfo request) => request.Image;
}

/// <summary>How much relations gain when the player gives.</summary>
public sealed class WorldCountryEventInfoRewardTextView : DataTextView<IWorldCountryEventInfo>
{
    public string Prefix { get; set; } = "";
    public string Suffix { get; set; } = "";

    protected override string? TextOf(IWorldCountryEventInfo request) => Prefix + request.RewardRelations.ToString(CultureInfo.InvariantCulture) + Suffix;
}
