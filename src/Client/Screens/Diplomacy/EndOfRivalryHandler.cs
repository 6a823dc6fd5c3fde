using Client.Screens.World;
using Client.Shell;
using Client.Views.Facts;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Records;

namespace Client.Screens.Diplomacy;

/// <summary>Opens the last letter of the player's rival where no battle has ended it: the story of an evening doesn't end in a line at the edge.</summary>
public sealed class EndOfRivalryHandler : QuietOpener
{
    private ArchRival _rival = null!;
    private IGameplayScreensManager _screens = null!;

    public void Construct(ArchRival rival, IGameplayScreensManager screens) => (_rival, _screens) = (rival, screens);

    protected override void WhenCreated() => _rival.OnLetter += Open;

    protected override void WhenDestroyed() => _rival.OnLetter -= Open;

    private void Open(RivalLetterData letter)
    {
        if (ArchRivalFacts.EndsQuietly(letter))
            OpenInPeace(letter).Forget();
    }

    private async Task OpenInPeace(RivalLetterData letter)
    {
        await WaitForPeace();
        _screens.ShowRivalLetterScreen(letter);
    }
}
