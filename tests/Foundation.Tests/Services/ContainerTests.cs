using Foundation.Services;

namespace Foundation.Tests.Services;

public partial class ContainerTests
{
    private interface IHarvest
    {
    }

    private interface IUnknown
    {
    }

    [Fact]
    public void Services_may_need_each_other_in_circles()
    {
        var container = new Container();
        container.Add<Farm>().AsAll();
        container.Add<Market>();

        container.Start();

        Assert.Same(container.Get<Market>(), container.Get<Farm>().Market);
        Assert.Same(container.Get<Farm>(), container.Get<Market>().Harvest);
        Assert.Same(container.Get<Farm>(), container.Get<IHarvest>());
    }

    [Fact]
    public void Bases_are_constructed_first_and_each_once()
    {
        var container = new Container();
        container.Add<Farm>();
        var barn = new Barn();
        container.Inject(barn);

        Assert.Equal(["building", "barn"], barn.Steps);
    }

    [Fact]
    public void A_list_holds_the_programs_services_before_those_of_the_scene()
    {
        var program = new Container();
        program.Add<Farm>().AsAll();
        var scene = new Container(program);
        var mine = new Farm();
        scene.Add(mine).As<IHarvest>();

        Assert.Equal([program.Get<Farm>(), mine], scene.All<IHarvest>());
        Assert.Same(mine, scene.Get<IHarvest>());
    }

    [Fact]
    public void A_missing_service_is_named_unless_it_may_be_missing()
    {
        var container = new Container();
        var hermit = new Hermit();
        container.Inject(hermit);

        var error = Assert.Throws<InvalidOperationException>(() => container.Inject(new Market()));

        Assert.Null(hermit.Unknown);
        Assert.Contains("Market.Construct needs IHarvest", error.Message);
    }

    private sealed partial class Farm : IHarvest
    {
        [Service] public Market Market { get; private set; }
    }

    private sealed partial class Market
    {
        [Service] private IHarvest _harvest;

        public IHarvest Harvest => _harvest;
    }

    private class Building
    {
        public List<string> Steps { get; } = [];

        internal void Construct(Farm farm) => Steps.Add("building");
    }

    private sealed class Barn : Building
    {
        public void Construct(IReadOnlyList<IHarvest> harvests) => Steps.Add("barn");
    }

    private sealed partial class Hermit
    {
        [Service] public IUnknown? Unknown { get; private set; }
    }
}
