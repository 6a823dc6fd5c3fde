namespace Game.Rewards.Books;

/// <summary>The books with which country managers learn.</summary>
public interface IBooksService : IDisposable
{
    Task Init();
}
