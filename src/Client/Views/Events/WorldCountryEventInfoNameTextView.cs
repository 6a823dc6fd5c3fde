using Engine.Widgets.Views;
using Game.Events.Countries;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>What a country asks for.</summary>
public sealed class WorldCountryEventInfoNameTextView : DataTextView<IWorldCountryEventInfo>
{
    private ICountriesEventsLocalization _texts = null!;

    public void Construct(ICountriesEventsLocalization texts) => _texts = texts;

    protected override string? TextOf(IWorldCountryEventInfo request) => _texts.GetEventName(request.Key);
}
