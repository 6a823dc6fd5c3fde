using Foundation.Storage;
using Game.Military.Armies;
using Geography;

namespace Game.Tests.Military;

public sealed class ArmyCharacterTests
{
    [Fact]
    public void Who_takes_one_neighbour_after_the_other_needs_more_than_one_plan()
    {
        var crossroads = WorldMap.Load(ContentFolder.File(WorldMap.File)).Countries.Where(country => country.Neighbours.Count >= 3).ToList();

        Assert.NotEmpty(crossroads);
        Assert.All(crossroads, country => Assert.NotEqual((country.Key, 1), (country.Key, country.Neighbours.Select(neighbour => ArmyCharacter.MainOf(neighbour.Key)).Distinct().Count())));
    }
}
