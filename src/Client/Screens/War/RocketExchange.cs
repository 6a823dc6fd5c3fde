/*
 * Composes its rows once, in the constructor, and binds the labels of both sides to facts; Show
 * then only hands over the battle that these facts read. ComposeSide builds the player's column
 * and the enemy's with the same code, and SideOf picks the half of the result that belongs to
 * each. The numbers come from the missile results of the two sides, and a side without such
 * results counts as zero. Whether it is a forecast is fixed from the start and changes only the
 * wording.
 */
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Military.War;

namespace Client.Screens.War;

/// <summary>
/// The rockets that fly before the armies meet: for each side its rocket systems, its air defences, and what its rockets destroy. Takes no
/// room without rockets.
/// </summary>
internal sealed class RocketExchange : Column
{
    private static readonly Fact<CountriesBattleResultData, bool> HasRockets = new((_, battle) => IsFoughtWithRockets(battle));

    private readonly FactsView<CountriesBattleResultData> _battle = new();
    private readonly bool _isForecast;

    /// <param name="isForecast">Whether nothing has been fired yet.</param>
    public RocketExchange(bool isForecast)
    {
        _isForecast = isForecast;
        Add(_battle.ShowIf(HasRockets, new Divider()));
        Add(_battle.ShowIf(HasRockets, new Row
        {
            Height = 72,
            Children =
            [
                ComposeSide(isMine: true),
                new Row
                {
                    Width = 184,
                    Gap = 12,
                    Along = Alignment.Centre,
                    Children =
                    [
                        new Image { Picture = new Picture("icons/rocket"), Width = 30, Height = 30, Tint = Theme.Pale },
                        new Column
                        {
                            Children =
                            [
                                new Label { Term = Terms.RocketsOfBattle, Style = Text.Name },
                                new Label { Term = isForecast ? Terms.RocketsFirst : Terms.RocketsFlew, Style = Text.Small },
                            ],
                        },
                    ],
                },
                ComposeSide(isMine: false),
            ],
        }));
        Add(_battle);
    }

    /// <summary>
    /// The rockets of one side are enough: none fired by the attacker and 3 by the defender still
    /// make an exchange.
    /// </summary>
    public static bool IsFoughtWithRockets(CountriesBattleResultData battle) =>
        CountFired(battle.AttackCountryBattleResult) + CountFired(battle.DefenceCountryBattleResult) > 0;

    public void Show(CountriesBattleResultData battle) => _battle.Init(battle);

    private Column ComposeSide(bool isMine)
    {
        var align = isMine ? TextAlign.Start : TextAlign.End;
        var effect = new Fact<CountriesBattleResultData, string?>((world, battle) => SayEffect(world, SideOf(world, battle, isMine)));
        var launchers = new Fact<CountriesBattleResultData, string?>((world, battle) => SaySystems(world, SideOf(world, battle, isMine)));
        // Air defences are kept with the rockets they answer, so those of this column stand in the
        // result of the opposite side. Without the negation each side would show the defences of
        // its foe.
        var defences = new Fact<CountriesBattleResultData, string?>(
            (world, battle) => CountDefences(SideOf(world, battle, !isMine)) is > 0 and var count
                ? world.Say(Terms.AirDefences, Figures.Whole(count))
                : null);
        return new Column
        {
            Grow = 1,
            Width = 0,
            Children =
            [
                _battle.Show(effect, new Label { Style = Text.Strong, Align = align }),
                _battle.Show(launchers, new Label { Style = Text.Small, Align = align }),
                _battle.Show(defences, new Label { Style = Text.Small, Align = align }),
            ],
        };
    }

    /// <summary>
    /// The result is kept by attacker and defender, the columns by player and enemy, and these
    /// facts translate. Both have to find a side, since the callers use it without a null check.
    /// </summary>
    private static CountryBattleResultData SideOf(WorldSources world, CountriesBattleResultData battle, bool isMine) =>
        (isMine ? BattleFacts.Mine : BattleFacts.Enemy).Read(world, battle)!;

    private static int CountFired(CountryBattleResultData side) =>
        side.MissilesAttackBattleResult?.MissilesBattleResult.GetCountAllAttackFiredMissiles() ?? 0;

    /// <summary>Those that answer the rockets of this side.</summary>
    private static int CountDefences(CountryBattleResultData side) =>
        side.MissilesAttackBattleResult?.MissilesBattleResult.DefenseMissilesSources.Sum(source => source.GetUsedUnits().Count) ?? 0;

    /// <summary>3 rocket systems, 5 more abroad</summary>
    private static string? SaySystems(WorldSources world, CountryBattleResultData side)
    {
        // Splits the used units by whether their source belongs to the main country of this side.
        // A lookup gives an empty group for a key it lacks, so nothing needs a special case: a
        // source of 3 at home and two of 4 and 1 elsewhere give 3 and 5.
        var systems = (side.MissilesAttackBattleResult?.MissilesBattleResult.AttackMissilesSources ?? [])
            .ToLookup(source => source.CountryOwnerKey == side.MainCountry.Key, source => source.GetUsedUnits().Count);
        var (here, elsewhere) = (systems[true].Sum(), systems[false].Sum());
        // The case without any comes first, so that the next two can test one number for zero and
        // know that the other is above it.
        return here + elsewhere == 0 ? null
            : elsewhere == 0 ? world.Say(Terms.RocketSystems, Figures.Whole(here))
            : here == 0 ? world.Say(Terms.RocketSystemsElsewhere, Figures.Whole(elsewhere))
            : world.Say(Terms.RocketSystemsOfAll, Figures.Whole(here), Figures.Whole(elsewhere));
    }

    /// <summary>destroy about 240 power; 2 of 3 hit: 167 power gone</summary>
    private string? SayEffect(WorldSources world, CountryBattleResultData side)
    {
        // There can be missile results without a rocket fired, and then there is no effect to tell
        // either.
        if (side.MissilesAttackBattleResult is not { } rockets || CountFired(side) is not (> 0 and var fired))
            return null;

        var power = Figures.Power(rockets.GetDestroyedPower());
        return _isForecast
            ? world.Say(Terms.RocketsWouldDestroy, power)
            : world.Say(
                Terms.RocketsDestroyed,
                Figures.Whole(rockets.MissilesBattleResult.GetAttackHitTargetMissilesPower()),
                Figures.Whole(fired),
                power);
    }
}
