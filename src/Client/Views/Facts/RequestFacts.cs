using Foundation.Values;
using Game.Events.Countries;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Views.Facts;

/// <summary>What can be known about a country that asks the player for help.</summary>
public static class RequestFacts
{
    public static readonly Fact<WorldCountryEventData, IGameCountryData?> Country = new(
        (world, request) => world.Countries.GetCountryGameData(request.CountryOwnerKey));
    public static readonly Fact<WorldCountryEventData, PlayerData?> Owner = new(
        (world, request) => world.Players.GetPlayerData(request.PlayerOwnerKey));
    public static readonly Fact<WorldCountryEventData, string?> Name = new((world, request) => world.Texts.GetEventName(request.EventKey));
    public static readonly Fact<WorldCountryEventData, string?> Description = new(
        (world, request) => world.Texts.GetEventDescription(request.EventKey));
    public static readonly Fact<WorldCountryEventData, Picture?> Sign = new(
        (world, request) => world.Pictures.Get(request.EventKey, "event"));

    /// <summary>Netherlands asks for help, or is grateful for it</summary>
    public static readonly Fact<WorldCountryEventData, string?> Title = new(
        (world, request) => world.Say(
            request.IsResolved ? Terms.IsGrateful : Terms.AsksForHelp, world.Texts.GetCountryNameInText(request.CountryOwnerKey)));

    /// <summary>Sybrand van der Meulenkamp · relation +8</summary>
    public static readonly Fact<WorldCountryEventData, string?> Asker = new(
        (world, request) =>
        {
            var relation = world.Say(
                Terms.RelationNow,
                Figures.Signed(Math.Round(world.Relations.GetRelationValueFromTo(request.PlayerOwnerKey, world.Me.Key))));
            return world.LeaderOf(world.Players.GetPlayerData(request.PlayerOwnerKey)) is { } leader
                ? $"{ContentFacts.LeaderName.Read(world, leader)} · {relation}"
                : relation;
        },
        News.Relations);
}
