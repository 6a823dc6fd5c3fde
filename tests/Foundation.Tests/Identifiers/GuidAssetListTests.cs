using Foundation.Identifiers;

namespace Foundation.Tests.Identifiers;

public sealed class GuidAssetListTests
{
    private readonly GuidAsset _army = new("army");
    private readonly GuidAsset _income = new("income");

    [Theory]
    [InlineData("", false, false, false)]
    [InlineData("army", true, true, false)]
    [InlineData("army income", true, true, true)]
    [InlineData("army income trade", true, false, false)]
    [InlineData("Army", false, false, false)]
    public void Lists_are_compared_by_key(string asked, bool any, bool all, bool same)
    {
        var tags = new GuidAssetList([_army, _income, _army]);
        var keys = asked.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var others = new GuidAssetList([.. keys.Select(key => new GuidAsset(key))]);

        Assert.Equal((any, all, same), (tags.Contains(keys), tags.ContainsAll(keys), tags.Equals(keys)));
        Assert.Equal((any, all, same), (tags.Contains(others), tags.ContainsAll(others), tags.Equals(others)));
    }

    [Fact]
    public void Two_assets_with_one_key_are_different_members()
    {
        var twin = new GuidAsset("army");
        var tags = new GuidAssetList([_army, twin]);

        Assert.Equal(["army", "army"], tags.GetGuidsKeys());
        Assert.True(new GuidAssetList([twin]).IsSubsetOf(tags));
        Assert.False(new GuidAssetList([new GuidAsset("army")]).IsSubsetOf(tags));
        Assert.Same(twin, Assert.Single(tags.GetGuids(["army"])));
        Assert.False(tags.Equals(["army"]));
    }

    [Fact]
    public void Keys_follow_what_is_added_and_leave_out_what_has_none()
    {
        var tags = new GuidAssetList([_army, new GuidAsset("")]);
        var before = tags.GetGuidsKeys();
        Assert.Same(before, tags.GetGuidsKeys());

        tags.AddGuid(_income);

        Assert.Equal(["army"], before);
        Assert.Equal(["army", "income"], tags.GetGuidsKeys());
        Assert.False(tags.ContainsGuid(""));
        Assert.Contains("trade", Assert.Throws<InvalidOperationException>(() => tags.GetGuid("trade")).Message);
    }
}
