namespace Game.Session;

/// <summary>Stops services that would disturb the player, and lets them go on.</summary>
public interface IServicesValidatorProvider
{
    /// <returns>None when nobody has registered one for the service.</returns>
    IServiceValidator? GetValidator<T>();

    /// <summary>The first one that is registered for a service stays.</summary>
    void AddValidator<T>(IServiceValidator validator);

    void SetValidatorValue<T>(bool isValid);

    /// <summary>While the player learns, no policy, no request and no computer player comes in between.</summary>
    void DisableTutorialInterruptServices();

    void EnableTutorialInterruptServices();
}
