namespace Game.Military.Nuclear;

/// <summary>Prepares nuclear strikes and carries them out.</summary>
public interface INuclearService
{
    void Init();
}
