using Game.ComputerPlayers;
using Game.Events.Countries;
using Game.Events.Policies;

namespace Game.Session;

/// <inheritdoc cref="IServicesValidatorProvider"/>
public sealed class ServicesValidatorProvider : IServicesValidatorProvider
{
    private readonly Dictionary<Type, IServiceValidator> _validators = [];

    public IServiceValidator? GetValidator<T>() => _validators.GetValueOrDefault(typeof(T));

    public void AddValidator<T>(IServiceValidator validator) => _validators.TryAdd(typeof(T), validator);

    public void SetValidatorValue<T>(bool isValid) => GetValidator<T>()?.SetValidationValue(isValid);

    public void DisableTutorialInterruptServices() => SetTutorialInterruptServices(false);

    public void EnableTutorialInterruptServices() => SetTutorialInterruptServices(true);

    private void SetTutorialInterruptServices(bool isValid)
    {
        SetValidatorValue<IWorldPoliciesManager>(isValid);
        SetValidatorValue<IWorldCountriesEventsManager>(isValid);
        SetValidatorValue<IGameTurnsManager>(isValid);
    }
}
