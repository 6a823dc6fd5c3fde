namespace Engine.Widgets.Views;

/// <summary>Shows one piece of the game's data.</summary>
public interface IUIView
{
    void Show();

    void Hide();

    /// <summary>Shows the data as it is now.</summary>
    void UpdateView();
}
