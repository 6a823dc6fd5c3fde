namespace Client.Shell;

/// <summary>Tells the player that something went wrong that he can't mend himself.</summary>
public interface IGameErrorService
{
    void ShowError();
}
