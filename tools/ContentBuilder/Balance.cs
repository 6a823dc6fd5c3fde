using System.Text.Json.Nodes;

namespace ContentBuilder;

/// <summary>
/// Plays the first half hour of a game on paper, so that a change of prices can be judged before anybody plays it.
/// The player always takes the investment that pays itself back soonest, and never saves for long.
/// </summary>
public sealed class Balance
{
    private const double Seconds = 1800;

    // Players are slower than fleets and researchers: these stand idle for a part of the time.
    private const double Attention = 0.6;

    // From one purchase to the next.
    private const int Pause = 5;

    private readonly JsonNode _gameplay;
    private readonly JsonNode _industries;
    private readonly JsonNode _trade;
    private readonly JsonNode _exploring;
    private readonly double _powerPrice;
    private readonly Queue<double> _neighbours;
    private readonly double _homeIncome;
    private readonly List<Option> _options = [];
    private double _income;
    private int _buildings;
    private int _conquests;

    public Balance(string content, string countryKey)
    {
        _gameplay = Read("GameplaySettings.json");
        _industries = Read("ProductionsBuildings.json");
        _trade = Read("TradingSettings.json")["MissionSettings"]!;
        _exploring = Read("ExploringCountriesSettings.json");

        var units = Read("Armies.json")["Armies"]!.AsArray().Take(3).SelectMany(army => army!["Units"]!.AsArray().Take(2)).ToList();
        _powerPrice = units.Average(unit => Number(unit!["PricePerUnit"]) / Number(unit["PowerPerUnit"]));

        var incomes = _gameplay["CountriesIncomeData"]!.AsArray().ToDictionary(entry => (string)entry!["CountryKey"]!, entry => Number(entry!["BasicIncome"]));
        _homeIncome = incomes[countryKey];

        // One country in three is near enough and in nobody's way, and the weak ones fall first.
        _neighbours = new Queue<double>(incomes.Values.Order().Where((_, i) => i % 3 == 0));

        JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(Path.Combine(content, "JSON", file)))!;
    }

    private sealed record Option(string Name, Func<double> Price, Func<double> Gain, Action Taken);

    public void Print()
    {
        var money = Number(_gameplay["GameplayDifficultiesSettings"]![1]!["StartMoney"]);
        var report = 60.0;

        AddIndustries("home", _homeIncome, 6, 0);
        AddTrack("fleet", _trade["CountShipsUpgrade"]!, value => value * 90 / 60 * Attention);
        AddTrack("ship capacity", _trade["ShipsCapacityUpgrade"]!, value => value / 60 * Attention);
        AddTrack("researcher", _exploring["CountResearchersUpgrade"]!, value => value * Exploration() * Attention);
        AddConquest();
        _income = _homeIncome + (90 / 60.0 + Exploration()) * Attention;

        Console.WriteLine($"Base income {_homeIncome}, price factor {Factor(_homeIncome)}, one power costs {_powerPrice:0.00} $.");

        for (var time = 0.0; time < Seconds; time++)
        {
            money += _income;

            if (time % Pause == 0 && _options.MinBy(option => option.Price() / option.Gain() + Math.Max(0, option.Price() - money) / _income) is { } best && best.Price() <= money)
            {
                money -= best.Price();
                _income += best.Gain();
                var line = $"{time / 60,5:0.0} min  {best.Name,-32} {best.Price(),7:0} $  pays back in {best.Price() / best.Gain(),5:0} s";
                _options.Remove(best);
                best.Taken();
                Console.WriteLine($"{line}  income {_income:0.0}");
            }

            if (time >= report)
            {
                Console.WriteLine($"{time / 60,5:0.0} min  ------ income {_income:0.0} $ per second, {_buildings} industries, {_conquests} conquests");
                report += 300;
            }
        }
    }

    private static double Number(JsonNode? node) => node!.GetValue<double>();

    private static double Factor(double income) => Math.Round(1 + 1.5 * Math.Clamp((income - 1) / 4, 0, 1), 1);

    private double BuildingFactor => 1 + 0.05 * Math.Clamp(_buildings - 6, 0, 94);

    /// <summary>What a researcher earns per second: pay and duration both grow with the distance.</summary>
    private double Exploration() => Number(_exploring["ExploringRewardPerOneDistance"]) / Number(_exploring["ExploringDurationPerOneDistance"]);

    private void AddIndustries(string place, double countryIncome, int count, double surcharge)
    {
        var factor = Factor(countryIncome);

        foreach (var industry in _industries["Buildings"]!.AsArray().Take(count))
        {
            var name = $"{place}: {industry!["Name"]}";
            var capacity = industry["CapacityIncomeUpgrade"]!["UpgradesLevels"]!.AsArray();
            var speed = industry["SpeedIncomeUpgrade"]!["UpgradesLevels"]!.AsArray();
            var levels = (Capacity: 0, Speed: 0);

            double Income(int c, int s) => Number(capacity[c]!["Value"]) / 10 * Number(speed[s]!["Value"]);

            _options.Add(new(name, () => Number(industry["BuildPrice"]) * Math.Pow(factor, 3) * BuildingFactor * (1 + surcharge), () => Income(0, 0), () =>
            {
                _buildings++;
                AddLevel(true);
                AddLevel(false);
            }));

            void AddLevel(bool isCapacity)
            {
                var next = isCapacity ? (levels.Capacity + 1, levels.Speed) : (levels.Capacity, levels.Speed + 1);
                var track = isCapacity ? capacity : speed;
                var number = isCapacity ? next.Item1 : next.Item2;

                if (number >= track.Count)
                    return;

                _options.Add(new(
                    $"{name} {(isCapacity ? "capacity" : "speed")} {number}",
                    () => Number(track[number]!["Price"]) * factor * factor * (1 + surcharge),
                    () => isCapacity ? Income(number, levels.Speed) - Income(number - 1, levels.Speed) : Income(levels.Capacity, number) - Income(levels.Capacity, number - 1),
                    () =>
                    {
                        levels = isCapacity ? (number, levels.Speed) : (levels.Capacity, number);
                        AddLevel(isCapacity);
                    }));
            }
        }
    }

    private void AddTrack(string name, JsonNode track, Func<double, double> worth, int level = 1)
    {
        var levels = track["UpgradesLevels"]!.AsArray();

        if (level < levels.Count)
            _options.Add(new(
                $"{name} {level}",
                () => Number(levels[level]!["Price"]) * Math.Pow(Factor(_homeIncome), 2),
                () => worth(Number(levels[level]!["Value"])) - worth(Number(levels[level - 1]!["Value"])),
                () => AddTrack(name, track, worth, level + 1)));
    }

    /// <summary>A won battle costs as much power as the defender had.</summary>
    private void AddConquest()
    {
        if (!_neighbours.TryDequeue(out var income))
            return;

        var band = Math.Clamp((int)Math.Ceiling((income - 1.5) / 0.5), 0, 7);
        var power = _gameplay["GameplayArmiesSettings"]!["ArmyPowerSettings"]![band]!;
        var total = Number(power["SoldiersPower"]) + Number(power["DronesPower"]) + Number(power["TanksPower"]);

        var slots = income <= 1.5 ? 4 : income <= 2.5 ? 5 : 6;

        // Cheap room for industries is what a conquest is for: they count for half, since they have to be paid too.
        var industries = _industries["Buildings"]!.AsArray().Take(slots).Sum(industry => Number(industry!["CapacityIncomeUpgrade"]!["UpgradesLevels"]![0]!["Value"]) / 10);

        _options.Add(new($"conquest of a country ({income})", () => total * _powerPrice * Factor(_homeIncome), () => income + industries / 2, () =>
        {
            _conquests++;
            _income -= industries / 2;
            AddIndustries($"colony {income}", income, slots, 0.25);
            AddConquest();
        }));
    }
}
