using System.Runtime.CompilerServices;
using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Rewards.Managers;
using Game.World.Countries;

namespace Client.Screens.Managers;

/// <summary>The manager of a country. A click changes him.</summary>
public sealed class CountryManagerBadge : Button
{
    private static readonly Fact<IGameCountryData, CountryManagerConfig?> Manager = new(
        (world, country) => world.Managers.GetCountryManagerConfig(country.Key) is { } now
            ? world.Managers.GetManagerConfig(now.ManagerKey)
            : null,
        News.Managers | News.Owners);

    private static readonly Fact<IGameCountryData, Picture?> Face =
        OrElse((_, manager) => manager.UpgradeData.Icon, _ => ManagerFace.SomebodyOf(Rarity.Rare));
    private static readonly Fact<IGameCountryData, string?> ManagerName = OrElse(ManagerWords.NameOf, world => world.Say(Terms.NobodyYet));

    /// <summary>+20% income · +4.65 / s</summary>
    private static readonly Fact<IGameCountryData, string?> Help = new(
        (world, country) => Manager.Read(world, country) is { } manager
            ? $"{manager.Percent(LevelOf(world, manager))} "
                + $"{world.HelpOf(manager)}{Text.Dot}"
                + $"{world.Say(world.Get<CountryManagerGains>().GetGain(manager, LevelOf(world, manager), country.Key))}"
            : null,
        Manager.OldAfter | News.Money | News.Incomes | News.Production);

    public CountryManagerBadge(CountryView country, IGameplayScreensManager screens)
    {
        (Look, Padding) = (ButtonLook.Secondary with { Height = 48 }, new Edges(3, 3, 18, 3));
        var face = country.Show(Face, new ManagerFace { Width = 42, Height = 42, Radius = Theme.Radius });
        var help = country.Show(Help, new Label
        {
            // Beside all tabs of the home there is no more room.
            Style = Text.Small with { LineHeight = 1.15f, Colour = Theme.Good }, MaxWidth = 350, Smallest = 14,
        });
        var change = new Label { Style = Text.Strong, Colour = Theme.Gold };
        country.Follow(Manager, manager =>
        {
            face.Tint = manager == null ? Theme.Faint : Colour.White;
            change.Term = manager == null ? Terms.ChooseManager : Terms.ChangeManager;
        });
        OnClick += () =>
        {
            if (country.Data is { } shown)
                screens.ShowCountryManagersScreen(shown.Key);
        };
        var name = country.Show(ManagerName, new Label { Style = Text.Strong with { LineHeight = 1.15f } });
        Add(new Row { Gap = 12, Children = [face, new Column { Children = [name, help] }, change] });
    }

    private static int LevelOf(WorldSources world, CountryManagerConfig manager) =>
        world.Managers.GetManagerGlobalSaveData(manager.Key)!.CurrentUpgradeLevel;

    private static Fact<IGameCountryData, T?> OrElse<T>(
        Func<WorldSources, CountryManagerConfig, T?> read, Func<WorldSources, T> withoutOne, [CallerMemberName] string name = "") => new(
        (world, country) => Manager.Read(world, country) is { } manager ? read(world, manager) : withoutOne(world), Manager.OldAfter, name);
}
