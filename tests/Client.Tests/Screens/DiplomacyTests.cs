using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World.Countries;
using Worlds;

namespace Client.Tests.Screens;

public sealed class DiplomacyTests
{
    [Fact]
    public void The_player_reads_what_a_country_thinks_answers_once_and_buys_what_it_sells()
    {
        var (relation, bought) = (36f, 19);
        var relations = StandIn.For<IDiplomaticRelationsService>();
        StandIn.Answer(relations, nameof(relations.GetRelationValueFromTo), _ => relation);
        var benefits = StandIn.For<IDiplomaticRelationsBenefitsService>();
        StandIn.Answer(benefits, nameof(benefits.GetActiveBenefits), _ => new[] { Tier("trade", 15), Tier("non_aggression", 30) });
        StandIn.Answer(benefits, nameof(benefits.GetInactiveBenefits), _ => new[] { Tier("resource", 40), Tier("income", 85) });
        var messages = StandIn.For<IDiplomaticCommunicationService>();
        StandIn.Answer(messages, nameof(messages.GetRandomMessageForPlayer), _ => "message_warm_1");
        StandIn.Answer(messages, nameof(messages.GetRandomVariantsOfMessage), _ => ("answer_friendly_3", "answer_neutral_1"));
        StandIn.Answer(messages, nameof(messages.SendFriendlyMessage), sent => relation += sent[2] is true ? 5 : 0);
        var trade = StandIn.For<IStrategicResourcesTradingService>();
        StandIn.Answer(trade, nameof(trade.GetPriceForResourceToMyPlayer), _ => 6.6f);
        StandIn.Answer(trade, nameof(trade.GetBoughtResourceCountToMyPlayer), _ => (bought, 20));
        StandIn.Answer(trade, nameof(trade.GetResourcesTimerToMyPlayer), _ => 845.7f);
        StandIn.Answer(trade, nameof(trade.TryBuyResourcesFromCountryToMyPlayer), _ => ++bought > 0);
        StandIn.Answer(trade, nameof(trade.CanBuyToMyPlayer), _ => true);

        using var player = new Player(1920, 1080);
        player.StartWorld();
        var scene = player.Program.Scenes.Active!;
        foreach (var service in new object[] { relations, benefits, messages, trade, new WorldSources(), new WorldNews() })
            scene.Container.Add(service).AsAll();

        scene.Container.Start();
        var country = new CountryView();
        var message = new DiplomacyCommunicationView();
        var card = message.Compose();
        (card.Width, card.Height) = (560, 480);
        var sheet = new Sheet
        {
            Body = new Column
            {
                Margin = -24,
                Components = [country],
                Children = [new DiplomacyInfoView(country), new Row { Padding = 24, Children = [card, new ResourceTradingView(country) { Width = 566 }] }],
            },
        };
        scene.Add(new Canvas { Order = 20, Children = [sheet] });
        var poland = scene.Container.Get<IWorldCountriesManager>().GetCountryGameData("poland_country")!;
        country.Init(poland);
        message.Init(poland);
        player.Wait(0.5);
        Assert.Superset(new HashSet<string> { "+ 36", "friendly", "Peace", "19 / 20" }, player.Texts().ToHashSet());
        Assert.StartsWith("“Your last delivery", message.MessageText.Text, StringComparison.Ordinal);

        player.Click("Count on us. We have already counted on you.");
        StandIn.Raise(relations, nameof(relations.OnRelationChanged), "", "");
        player.Click("6.6$");
        StandIn.Raise(trade, nameof(trade.UpdateTimer));
        player.Wait(0.3);
        Assert.Superset(new HashSet<string> { "+ 41", "20 / 20", "new in 14:05" }, player.Texts().ToHashSet());
        Assert.DoesNotContain("Thank you. We will think about it.", player.Texts());
    }

    private static RelationTier Tier(string benefit, float threshold) => new() { BenefitKey = "relation_benefit_" + benefit, Threshold = threshold };
}
