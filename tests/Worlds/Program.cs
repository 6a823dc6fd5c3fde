using Worlds;

// dotnet run --project tests/Worlds -c Release -- play [country ...]
if (args is not ["play" or "peace" or "economy", .. var homes])
{
    Console.WriteLine("play [country ...]      plays the first hour of a game on paper, here or in the countries named");
    Console.WriteLine("peace [country ...]     plays the same hour without a war");
    Console.WriteLine("economy [country ...]   prints only the figures of that hour");
    return;
}

var hours = (homes is [] ? ["mozambique", "croatia", "saudi_arabia"] : homes).Select(home => new PaperHour(home + "_country", isPeaceful: args[0] == "peace")).ToList();
if (args[0] != "economy")
    hours.ForEach(hour => hour.Print(Console.Out));

// The worst of all countries counts: none of them may be dull.
Print("first_purchase", hours.Max(hour => hour.FirstPurchase), "s");
Print("longest_wait", hours.Max(hour => hour.LongestWait), "s");
Print("income.10min", hours.Min(hour => hour.IncomeAfter(10)), "$/s");
Print("income.60min", hours.Min(hour => hour.IncomeAfter(60)), "$/s");
Print("never_bought", hours.Max(hour => hour.NeverBought.Count), "kinds");

static void Print(string name, double value, string unit) => Console.WriteLine(FormattableString.Invariant($"play.{name} {value:0.#} {unit}"));
