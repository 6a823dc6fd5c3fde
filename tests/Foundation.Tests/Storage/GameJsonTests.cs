using System.Text;
using Foundation.Storage;
using Foundation.Values;
using Newtonsoft.Json;

namespace Foundation.Tests.Storage;

public sealed class GameJsonTests
{
    private static readonly GameJson Json = new(new RecordTypes("Game").Add("Game.Ships", typeof(Tanker), typeof(Liner)));

    public enum Flag
    {
        None,
        Spain = 4,
    }

    public class Ship
    {
        public string Name { get; set; } = "nameless";
        public int Crew;
        public string? Captain { get; set; } = "nobody";
        [JsonIgnore] public int Speed { get; set; } = 7;
    }

    public sealed class Tanker : Ship
    {
        public double Oil { get; set; }
    }

    public sealed class Liner : Ship;

    public sealed class Smuggler : Ship;

    public sealed class Fleet
    {
        public Flag Flag;
        public List<Ship> Ships { get; set; } = [new Ship()];
        public IReadOnlyList<int> Ports { get; set; } = [];
        public Dictionary<string, Ship[]> Squadrons { get; set; } = [];
        public Dictionary<int, float> Fuel { get; set; } = [];
        public Ship? Flagship { get; set; }
        public object? Anything { get; set; }
        public DateTime Founded { get; set; }
        public Fleet? Allies { get; set; }
    }

    public sealed record Berth(string Port, int Number);

    public struct Watch(float from, int crew)
    {
        public float From { get; set; } = from;
        public int Crew { get; set; } = crew;
    }

    public sealed class Cargo
    {
        public HashSet<string> Marks { get; set; } = [];
        public Dictionary<string, double> Weights { get; set; } = [];
        public Dictionary<int, Watch> Watches { get; set; } = [];
        public Vector2IntSimplified Size { get; set; }
        public Colour Paint { get; set; }
        public Picture? Sign { get; set; }
        public Flag Flag { get; set; }
        public float? Price { get; set; }
        public float? Duty { get; set; }
        public TimeSpan Journey { get; set; }
        public bool IsSealed { get; set; }
        public long Number { get; set; }
    }

    [Fact]
    public void Records_are_written_as_saves_spell_them()
    {
        Assert.Equal(
            """{"Crew":3,"Name":"Ana","Captain":null}""", Json.Write(new Ship { Name = "Ana", Crew = 3, Captain = null }));
        Assert.Equal(
            """{"Flag":4,"Ships":[{"$type":"Game.Ships.Tanker, Game","Crew":0,"Oil":2.0,"Name":"nameless","Captain":"nobody"}],"""
            + """ "Ports":[1,2],"Squadrons":{"north":[]},"Fuel":{"7":0.1},"Flagship":null,"Anything":null,""".TrimStart()
            + """ "Founded":"2025-03-07T18:04:59Z","Allies":null}""".TrimStart(),
            Json.Write(new Fleet
            {
                Flag = Flag.Spain,
                Ships = [new Tanker { Oil = 2 }],
                Ports = [1, 2],
                Squadrons = { ["north"] = [] },
                Fuel = { [7] = 0.1f },
                Founded = new DateTime(2025, 3, 7, 18, 4, 59, DateTimeKind.Utc),
            }));
    }

    [Fact]
    public void What_was_written_is_read_back()
    {
        var fleet = new Fleet
        {
            Ships = [new Liner(), new Ship()],
            Ports = new[] { 5 },
            Squadrons = { ["north"] = [new Tanker { Oil = double.NaN }] },
            Fuel = { [7] = float.PositiveInfinity },
            Anything = "2025-03-07T18:04:59+02:00",
            Founded = new DateTime(2025, 3, 7, 18, 4, 59, 120, DateTimeKind.Local),
        };

        var copy = Json.Read<Fleet>(Json.Write(fleet))!;

        Assert.Equal([typeof(Liner), typeof(Ship)], copy.Ships.Select(ship => ship.GetType()));
        Assert.Equal([5], copy.Ports);
        Assert.Equal(double.NaN, Assert.IsType<Tanker>(copy.Squadrons["north"][0]).Oil);
        Assert.Equal(float.PositiveInfinity, copy.Fuel[7]);
        Assert.Equal(fleet.Anything, copy.Anything);
        Assert.Equal(fleet.Founded, copy.Founded);
    }

    [Fact]
    public void Values_of_every_kind_are_read_back()
    {
        var cargo = new Cargo
        {
            Marks = ["fragile"],
            Weights = { ["tea"] = 0.1 },
            Watches = { [2] = new Watch(4.5f, 3) },
            Size = new Vector2IntSimplified(3, -4),
            Paint = new Colour(1, 2, 3),
            Sign = new Picture("icons/anchor"),
            Flag = Flag.Spain,
            Price = 2.5f,
            Journey = TimeSpan.FromDays(1.5),
            IsSealed = true,
            Number = long.MaxValue,
        };

        var copy = Json.Read<Cargo>(Json.Write(cargo))!;

        Assert.Equivalent(cargo, copy, strict: true);
        Assert.Equal((Flag.Spain, new Watch(4.5f, 3)), (copy.Flag, copy.Watches[2]));
    }

    [Fact]
    public void Missing_members_keep_their_defaults_and_unknown_ones_are_passed_over()
    {
        var ship = Json.Read<Ship>("""{"Crew":2,"Sails":[{"Colour":"red"}],"Captain":null,"Speed":99}""")!;

        Assert.Equal(("nameless", 2, null, 7), (ship.Name, ship.Crew, ship.Captain, ship.Speed));
        Assert.Equal(new Berth("Cadiz", 3), Json.Read<Berth>("""{"Number":3,"Port":"Cadiz"}"""));
    }

    [Theory]
    [InlineData("""{"Flagship":{"$type":"System.IO.FileInfo, System.Private.CoreLib","fileName":"/tmp/x"}}""")]
    [InlineData("""{"Anything":{"$type":"Foundation.Tests.Storage.GameJsonTests+Smuggler, Foundation.Tests"}}""")]
    [InlineData("""{"Flagship":{"$type":"Game.Ships.Tanker, Other"}}""")]
    [InlineData("""{"Allies":{"$type":"Game.Ships.Tanker, Game"}}""")]
    [InlineData("""{"Flag":4""")]
    [InlineData("""{"Flag":4}}""")]
    [InlineData("""{"Flagship":{"$type":null}}""")]
    [InlineData("""{"Flagship":{"Name":null}}""")]
    [InlineData("""{"Ships":null}""")]
    [InlineData("""{"Ships":[{},null]}""")]
    [InlineData("""{"Squadrons":{"north":[null]}}""")]
    public void Foreign_types_and_broken_texts_are_refused(string text) =>
        Assert.ThrowsAny<JsonException>(() => Json.Read<Fleet>(text));

    [Fact]
    public void A_record_that_could_not_be_read_back_is_not_written()
    {
        var failure = Assert.Throws<JsonSerializationException>(() => Json.Write(new Fleet { Flagship = new Smuggler() }));

        Assert.Contains(nameof(Smuggler), failure.Message);
    }

    [Fact]
    public void A_loop_does_not_stop_a_save()
    {
        var fleet = new Fleet();
        fleet.Allies = new Fleet { Allies = fleet };

        Assert.Null(Json.Read<Fleet>(Json.Write(fleet))!.Allies!.Allies);
    }

    [Fact]
    public void Files_carry_a_byte_order_mark_only_for_players()
    {
        var save = new MemoryStream();
        var custom = new MemoryStream();

        Json.Write(save, new Berth("Cádiz", 1));
        Json.WriteForPlayers(custom, new Berth("Cádiz", 1));

        Assert.Equal("""{"Port":"Cádiz","Number":1}""", Encoding.UTF8.GetString(save.ToArray()));
        Assert.Equal([0xEF, 0xBB, 0xBF, (byte)'{'], custom.ToArray()[..4]);
        custom.Position = 0;
        Assert.Equal(new Berth("Cádiz", 1), Json.Read<Berth>(custom));
    }

    [Fact]
    public void A_deep_copy_keeps_every_type_and_shares_nothing()
    {
        Ship smuggler = new Smuggler { Name = "Ana" };
        var fleet = new Fleet { Ships = [smuggler, new Tanker()], Flagship = smuggler };

        var copy = GameJson.DeepCopy(fleet);

        Assert.Equal([typeof(Smuggler), typeof(Tanker)], copy.Ships.Select(ship => ship.GetType()));
        Assert.NotSame(smuggler, copy.Flagship);
        Assert.IsType<Smuggler>(GameJson.DeepCopy(smuggler));
    }

    [Fact]
    public void Warming_up_ends_though_fleets_know_fleets() => Json.WarmUp(typeof(Fleet));
}
