namespace Foundation.Services;

/// <summary>A service that does something in every frame, in pauses too.</summary>
public interface ITickable
{
    void Tick();
}
