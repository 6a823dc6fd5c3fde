using System.Runtime.CompilerServices;
using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Rewards.Managers;
using Game.World.Countries;

namespace Client.Screens.Managers;

/// <summary>The manager of a country, and the button that changes him.</summary>
public sealed class CountryManagerBadge : Row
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
            : world.Say(Terms.SendSomebody),
        Manager.OldAfter | News.Money | News.Incomes | News.Production);

    public CountryManagerBadge(CountryView country, IGameplayScreensManager screens)
    {
        Gap = 14;
        var face = country.Show(Face, new ManagerFace { Width = 52, Height = 52, Radius = Theme.Radius });
        var help = country.Show(Help, new Label { Style = Text.Small });
        country.Follow(Manager, manager =>
        {
            face.Tint = manager == null ? Theme.Faint : Colour.White;
            help.Colour = manager == null ? Theme.Muted : Theme.Good;
            ChangeButton.Term = manager == null ? Terms.ChooseManager : Terms.ChangeManager;
        });
        ChangeButton.OnClick += () =>
        {
            if (country.Data is { } shown)
                screens.ShowCountryManagersScreen(shown.Key);
        };
        Add(face);
        Add(new Column { Children = [country.Show(ManagerName, new Label { Style = Text.Strong }), help] });
        Add(ChangeButton);
    }

    public Button ChangeButton { get; } = new() { Look = ButtonLook.Secondary with { Height = 48 } };

    private static int LevelOf(WorldSources world, CountryManagerConfig manager) =>
        world.Managers.GetManagerGlobalSaveData(manager.Key)!.CurrentUpgradeLevel;

    private static Fact<IGameCountryData, T?> OrElse<T>(
        Func<WorldSources, CountryManagerConfig, T?> read, Func<WorldSources, T> withoutOne, [CallerMemberName] string name = "") => new(
        (world, country) => Manager.Read(world, country) is { } manager ? read(world, manager) : withoutOne(world), Manager.OldAfter, name);
}
