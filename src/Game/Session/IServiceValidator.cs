namespace Game.Session;

/// <summary>Says whether a service may go on with its timed work.</summary>
public interface IServiceValidator
{
    bool IsValid { get; }

    void SetValidationValue(bool isValid);
}
