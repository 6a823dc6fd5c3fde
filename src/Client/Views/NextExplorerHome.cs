using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Views;

/// <summary>Says on its label when the next explorer is at home, while all are away.</summary>
public sealed partial class NextExplorerHome : Component
{
    [Service] private WorldSources? _world;

    protected override void WhenCreated() => Owner.Add(new Every(0.25, Tell));

    protected override void WhenEnabled() => Tell();

    private void Tell()
    {
        if (_world is { HasWorld: true } world
            && world.Explorers.GetActiveMissions().Min(mission => new MissionProgress(mission).SecondsLeft) is { } seconds)
            ((Label)Owner).Text = world.Say(Terms.ExplorerIsHomeIn, Figures.Countdown(seconds));
    }
}
