using Engine.Input;
using Engine.Objects;

namespace Client.Screens.MainMenu;

/// <summary>Ends a window that is only read: by Escape, or by a click wherever nothing else wants it.</summary>
public sealed class ClosedByAnything : Component, IPressTarget
{
    private Keyboard _keyboard = null!;

    public void Construct(Keyboard keyboard) => _keyboard = keyboard;

    public void Clicked(Pointer pointer) => Owner.Destroy();

    protected override void EachFrame()
    {
        if (_keyboard.WentDown(Key.Escape))
            Owner.Destroy();
    }
}
