using Engine.Motion.Particles;
using Engine.Objects;
using Engine.Objects.Pools;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;

namespace Client.Hud;

/// <summary>Lets a purchase be seen.</summary>
public interface IGamePurchaseHandler
{
    void TriggerPurchase(Button button);
}

/// <summary>Lets a few sparks rise from the pressed button.</summary>
public sealed class GamePurchaseHandler : Component, IGamePurchaseHandler
{
    private readonly PoolSceneObjects _vfxPool = new()
    {
        OriginalObject = static () => new ParticleSystem
        {
            Emitters = ParticleEffects.Purchase, UnscaleTime = true, Width = 1, Height = 1, Anchors = Anchors.BottomLeft,
        },
    };

    /// <summary>The place above all screens where they are drawn: a list would cut them off.</summary>
    public Canvas Compose() => new()
    {
        Name = "Purchases",
        Order = 25,
        Children = [new SceneObject { Name = "Idle effects", Components = [_vfxPool] }],
        Components = [this],
    };

    public void TriggerPurchase(Button button) => Play(button).Forget();

    protected override void WhenCreated() => _vfxPool.Initialize();

    private async Task Play(Button button)
    {
        if (_vfxPool.Pull() is not { } effect)
            return;

        var sparks = (ParticleSystem)effect.GetOwner();
        sparks.SetParent(Owner, keepPlace: false);
        (sparks.Offset, sparks.Active) = (button.ScreenMiddle(), true);
        sparks.Play();
        await Delay.Real(sparks.Length, Owner.WhileAlive);
        effect.Push();
    }
}

/// <summary>Belongs on each button that sells something.</summary>
public sealed partial class PurchaseVFXTriggerComponent : Component
{
    [Service] private IGamePurchaseHandler? _purchases;

    protected override void WhenCreated() => ((Button)Owner).OnClick += () => _purchases?.TriggerPurchase((Button)Owner);
}
