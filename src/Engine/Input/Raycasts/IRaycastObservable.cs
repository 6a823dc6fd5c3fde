namespace Engine.Input.Raycasts;

/// <summary>Keeps those who want to know what lies under the pointer.</summary>
public interface IRaycastObservable
{
    void Register(IRaycastListener listener);

    void Unregister(IRaycastListener listener);
}
