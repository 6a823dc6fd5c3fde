using Engine.Widgets;

namespace Client.Shell;

/// <inheritdoc cref="IGameErrorService"/>
public sealed class GameErrorService : IGameErrorService
{
    /// <summary>Above everything, loading screens included.</summary>
    private const int Order = 2000;

    private Engine.Objects.Scenes _scenes = null!;

    public void Construct(Engine.Objects.Scenes scenes) => _scenes = scenes;

    public void ShowError()
    {
        if (_scenes.Active is not { } scene || scene.Find<SaveErrorView>() is { IsActive: true })
            return;

        var view = SaveErrorView.Compose();
        scene.Add(new Canvas { Order = Order, Children = [view] });

        // Nobody takes reports of bugs yet.
        view.Get<SaveErrorView>()!.Init(null);
    }
}
