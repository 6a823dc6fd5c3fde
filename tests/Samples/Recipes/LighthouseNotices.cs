using Client.Widgets;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;

namespace Samples.Recipes;

/// <summary>Tells of each new lighthouse with a card at the right edge of the map.</summary>
public sealed partial class LighthouseNotices : Component
{
    private const double SecondsToSee = 30;

    [Service] private Lighthouses _lighthouses;

    protected override void WhenCreated() => _lighthouses.OnBuilt += Tell;

    protected override void WhenDestroyed() => _lighthouses.OnBuilt -= Tell;

    private void Tell()
    {
        var card = new NoticeCard { IconImage = { Picture = new Picture("icons/lighthouse") }, TitleText = { Term = Terms.Lighthouses } };
        card.Visit(Owner, SecondsToSee).Forget();
    }
}
