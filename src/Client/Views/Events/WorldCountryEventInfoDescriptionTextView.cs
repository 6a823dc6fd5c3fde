using Engine.Widgets.Views;
using Game.Events.Countries;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>Why a country asks.</summary>
public sealed class WorldCountryEventInfoDescriptionTextView : DataTextView<IWorldCountryEventInfo>
{
    private ICountriesEventsLocalization _texts = null!;

    public void Construct(ICountriesEventsLocalization texts) => _texts = texts;

    protected override string? TextOf(IWorldCountryEventInfo request) => _texts.GetEventDescription(request.Key);
}
