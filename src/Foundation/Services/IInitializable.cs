namespace Foundation.Services;

/// <summary>A service that has a first step of its own, once all services have been given to each other.</summary>
public interface IInitializable
{
    void Initialize();
}
