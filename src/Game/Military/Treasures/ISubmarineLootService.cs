namespace Game.Military.Treasures;

/// <summary>What submarines bring up from the ocean.</summary>
public interface ISubmarineLootService
{
    void Init();
}
