namespace Game.Session;

/// <inheritdoc cref="IServiceValidator"/>
public sealed class ServiceValidator : IServiceValidator
{
    public bool IsValid { get; private set; } = true;

    public void SetValidationValue(bool isValid) => IsValid = isValid;
}
