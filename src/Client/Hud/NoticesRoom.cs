using Engine.Objects;
using Engine.Widgets;

namespace Client.Hud;

/// <summary>Lets the explorations fold up to their heading while all notices together would reach the buttons below them.</summary>
internal sealed class NoticesRoom : Component
{
    /// <summary>What lies above and below the notices.</summary>
    private const float TakenByOthers = 280;

    private CountriesExplorationPanel _explorations = null!;
    private float _folded;

    private Column Notices => (Column)Owner;

    protected override void WhenCreated() => _explorations = Notices.AllBelow<CountriesExplorationPanel>().Single();

    protected override void EachFrame()
    {
        var room = ((Widget)Notices.Parent!).Size.Y - TakenByOthers;
        if (!_explorations.IsCrowded && Notices.Size.Y > room && _explorations.Rows.Active)
            (_folded, _explorations.IsCrowded) = (_explorations.Rows.Size.Y, true);
        else if (_explorations.IsCrowded && Notices.Size.Y + _folded <= room)
            _explorations.IsCrowded = false;
    }
}
