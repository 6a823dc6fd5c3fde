using Game.ComputerPlayers;
using Game.Events.Countries;
using Game.Events.Policies;

namespace Game.Session;

/// <summary>Pauses services that would disturb a lesson, and resumes them.</summary>
public interface IServicesValidatorProvider
{
    /// <returns>Null when none is registered for the service.</returns>
    IServiceValidator? GetValidator<T>();

    /// <summary>The first one that is registered for a service stays.</summary>
    void AddValidator<T>(IServiceValidator validator);

    void SetValidatorValue<T>(bool isValid);

    /// <summary>During a lesson there are no policies, no requests and no moves of computer players.</summary>
    void DisableTutorialInterruptServices();

    void EnableTutorialInterruptServices();
}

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

/// <summary>Says whether a service may go on with its timed work.</summary>
public interface IServiceValidator
{
    bool IsValid { get; }

    void SetValidationValue(bool isValid);
}

/// <inheritdoc cref="IServiceValidator"/>
public sealed class ServiceValidator : IServiceValidator
{
    public bool IsValid { get; private set; } = true;

    public void SetValidationValue(bool isValid) => IsValid = isValid;
}
