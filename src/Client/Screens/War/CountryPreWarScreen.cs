using System.Numerics;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>The decision about a war: its forecast, and buttons to take the country, to free it, or to hire soldiers first.</summary>
public sealed partial class CountryPreWarScreen : GameScreen, IInputCanClosedUI
{
    private const News Changes = News.Armies | News.Owners;

    private static readonly ControlLook Choice = ButtonLook.Secondary with { Height = 70, Text = Text.Section, Padding = new Edges(26, 0) };
    private static readonly ControlLook BestChoice = ButtonLook.Primary with
    {
        Height = 70,
        Text = Text.Section,
        Padding = new Edges(26, 0),
    };

    private readonly BattleSheet _sheet = new(Terms.AttackCountry, isForecast: true);
    private readonly FactsView<CountriesBattleResultData> _battle = new();
    private readonly MarchToWar _march = new();
    private readonly ArmyVisit _armyVisit = new();

    /// <summary>Begins when a victory has turned into something else.</summary>
    private readonly ClickGuard _guard = new() { Seconds = ClickGuard.SecondsToSee };

    [Service] private IWorldWarManager _wars;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldCountryShop _shop;
    [Service] private WorldNews _news;
    [Service] private WorldSources _world;

    private IGameCountryData _attackCountry = null!;
    private IGameCountryData _defenceCountry = null!;
    private long _seenNews;
    private bool _hasEnemy;

    /// <summary>Whether the player reads that he should win.</summary>
    private bool _isSafe;

    /// <summary>Whether another battle is going on in the target. Nobody can attack it until that is over.</summary>
    private bool _isFoughtFor;

    public Button ColonizeButton { get; } = new();

    /// <summary>Only where a conqueror rules.</summary>
    public Button LiberateButton { get; } = new() { Look = Choice };

    /// <summary>
    /// Shown only when the player would lose or has no soldiers, and money helps. It stands left of the others, so that they keep their
    /// places when it goes.
    /// </summary>
    public PurchaseButton HireButton { get; } = new() { Verb = Terms.HireMissing, Height = 70 };

    public Button ArmyButton { get; } = new() { Term = Terms.StrengthenArmy, Look = Choice };
    public Button MilitaryButton => _sheet.FightsButton;

    public void Init(IGameCountryData attackCountry, IGameCountryData defenceCountry)
    {
        _armyVisit.End();
        (_attackCountry, _defenceCountry) = (attackCountry, defenceCountry);
        HireButton.Purchase = _shop.Sell(new MissingArmyShopItemData(attackCountry.Key, defenceCountry.Key, StrikesFirst: true));
        _sheet.IsUnfolded = false;
        _isSafe = false;
        Forecast();
    }

    /// <summary>Stays closed when there is no enemy left, for example after the player has got the country in another way.</summary>
    public override void Open()
    {
        if (_hasEnemy)
            base.Open();
    }

    protected override Widget Compose()
    {
        ColonizeButton.OnClick += () => March(isLiberation: false);
        LiberateButton.OnClick += () => March(isLiberation: true);
        ArmyButton.OnClick += () => _armyVisit.Begin(_attackCountry, _defenceCountry);
        HireButton.OnOfferShown += ShowBestWay;

        _battle.Show(ForecastFacts.Headline, _sheet.HeadlineText);
        _battle.Show(ForecastFacts.Losses, _sheet.SentenceText);
        _battle.Follow(ForecastFacts.Take, text => ColonizeButton.Caption = text ?? "");
        _battle.Follow(ForecastFacts.TakeNote, text => ColonizeButton.Note = text ?? "");
        _battle.Follow(ForecastFacts.Free, text => LiberateButton.Caption = text ?? "");
        _battle.Follow(ForecastFacts.FreeNote, text => LiberateButton.Note = text ?? "");
        _sheet.BelowSentence.Add(_battle.Show(ForecastFacts.Relation, new Label
        {
            Style = Text.Muted,
            Colour = Theme.Pale,
            Align = TextAlign.Middle,
            Outline = Theme.Ground,
            OutlineWidth = 3,
        }));
        foreach (var part in (ReadOnlySpan<Widget>)
        [
            MilitaryButton,
            new Widget { Grow = 1 },
            HireButton,
            ArmyButton,
            _battle.ShowIf(CountryFacts.IsHeldByOthers.Of(ForecastFacts.Target), LiberateButton),
            ColonizeButton,

            // Nothing is seen of it: what keeps the army at home is written beside it.
            new Widget
            {
                Floats = true,
                Width = 1,
                Height = 1,
                Anchors = Anchors.TopRight,
                Offset = new Vector2(-200, 36),
                Components = [_march],
            },
        ])
            _sheet.Foot.Add(part);

        _sheet.Add(_battle);
        _sheet.Add(_armyVisit);
        _sheet.Foot.Add(_guard);
        return _sheet;
    }

    // Armies and owners may change while the screen is open, and others may attack the target.
    protected override void EachFrame()
    {
        if (_news.CountOf(Changes) > _seenNews || _wars.IsCountryInvolvedInBattle(_defenceCountry.Key) != _isFoughtFor)
            Forecast();
    }

    /// <summary>Others arm at any moment, so the forecast is made once more: nobody marches into a defeat that he hasn't read of.</summary>
    private void March(bool isLiberation)
    {
        Forecast();
        if (_hasEnemy && _guard.IsOver)
            _march.Begin(_attackCountry.Key, _defenceCountry.Key, isLiberation);
    }

    private void Forecast()
    {
        _seenNews = _news.CountOf(Changes);
        _attackCountry = _countries.GetCountryGameData(_attackCountry.Key) ?? _attackCountry;
        _defenceCountry = _countries.GetCountryGameData(_defenceCountry.Key) ?? _defenceCountry;
        var battle = _wars.CalculateCountriesBattleResult(_attackCountry.CurrentOwnerKey!, _defenceCountry.Key);
        _hasEnemy = battle != null;
        if (battle == null)
        {
            // The target belongs to the player by now, or he has lost the country that was to attack.
            Close();
            return;
        }

        _isFoughtFor = _wars.IsCountryInvolvedInBattle(_defenceCountry.Key);
        ColonizeButton.Interactable = LiberateButton.Interactable = !_isFoughtFor;
        var wasSafe = _isSafe;
        _isSafe = !battle.CanRocketsDecide && ForecastFacts.IsReady.Read(_world, battle);
        _sheet.Show(battle);
        _battle.Init(battle);
        HireButton.Refresh();
        ShowBestWay();

        // What help from other countries would win is no use to an army that can't leave.
        var canMarch = !ForecastFacts.NeedsSoldiers.Read(_world, battle);
        _sheet.Score.Active = MilitaryButton.Active = canMarch;
        if (!canMarch)
            _sheet.IsUnfolded = false;

        if (!wasSafe || _isSafe)
            return;

        _guard.Begin();
        _march.Warn(Terms.ForecastTurned);
    }

    /// <summary>
    /// The gold button is the best next step: to attack, else to hire, else to strengthen the army. It says why where no money is enough.
    /// </summary>
    private void ShowBestWay()
    {
        var isReady = _battle.Data is { } battle && ForecastFacts.IsReady.Read(_world, battle);
        var isLocked = HireButton.Offer.State == OfferState.Locked;
        HireButton.Active = !isReady && !isLocked;
        ArmyButton.Note = !isReady && isLocked ? _world.Say(Terms.TrainInstead) : "";
        ColonizeButton.Look = _isSafe && !_isFoughtFor ? BestChoice : Choice;
        var canHire = HireButton.Offer.State == OfferState.Open && !HireButton.IsTooDear;
        ArmyButton.Look = _isSafe || (!isReady && canHire) ? Choice : BestChoice;
    }
}
