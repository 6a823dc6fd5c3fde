using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Tells beside the map when the peace of the beginning ends: which country is guarded the worst, and who could come. A click leads to its army.
/// </summary>
public sealed class EndOfPeace : Component
{
    /// <summary>Game time for which the card is seen.</summary>
    private const double Lifetime = 120;

    private IAIAttackDelayProvider _attacks = null!;
    private IGameplayScreensManager _screens = null!;
    private WorldSources _world = null!;
    private Tweens _tweens = null!;
    private bool _isPeace;

    public void Construct(IAIAttackDelayProvider attacks, IGameplayScreensManager screens, WorldSources world, Tweens tweens) =>
        (_attacks, _screens, _world, _tweens) = (attacks, screens, world, tweens);

    protected override void EachFrame()
    {
        var wasPeace = _isPeace;
        _isPeace = _attacks.StartTruceLeft > 0;
        if (wasPeace && !_isPeace)
            Show().Forget();
    }

    private async Task Show()
    {
        var colonies = _world.Me.ColonizedCountriesKeys.Select(_world.Countries.GetCountryGameData).OfType<IGameCountryData>().ToList();
        if ((colonies.MinBy(PowerOf) ?? _world.Countries.GetMyCountryGameData()) is not { } weakest || StrongestBeside(weakest) is not { } enemy)
            return;

        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/crossed-swords") },
            TitleText = { Text = _world.Say(Terms.PeaceIsOver) },
            AboutText =
            {
                Text = _world.Say(colonies.Count > 0 ? Terms.ColoniesInReach : Terms.FriendsInReach, NameOf(weakest), Figures.Power(PowerOf(weakest)))
                    + " " + _world.Say(Terms.StrongestBeside, NameOf(enemy), Figures.Power(PowerOf(enemy))),
                Lines = 5,
            },
            IsAlarm = true,
        };
        var isRead = false;
        card.OnClick += () =>
        {
            isRead = true;
            _screens.ShowCountryTab(weakest, CountryTab.Army);
        };
        Owner.Add(card);
        var seconds = Delay.Game(Lifetime, Owner.WhileAlive).AsTask();
        await Frames.Until(() => isRead || seconds.IsCompleted, Owner.WhileAlive);
        card.Leave(_tweens, static () => { });
    }

    private string? NameOf(IGameCountryData country) => CountryFacts.NameInText.Read(_world, country);

    private double PowerOf(IGameCountryData country) => CountryFacts.ArmyPower.Read(_world, country) ?? 0;

    private IGameCountryData? StrongestBeside(IGameCountryData country) =>
        _world.Map.Value.FindByKey(country.Key)?.Neighbours
            .Select(neighbour => _world.Countries.GetCountryGameData(neighbour.Key)).OfType<IGameCountryData>()
            .Where(neighbour => neighbour.CurrentOwnerKey is { } owner && owner != _world.Me.Key && !_world.RelationBenefits.HasBenefit(owner, _world.Me.Key, RelationBenefitType.NonAggression))
            .MaxBy(PowerOf);
}
