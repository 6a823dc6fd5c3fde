using Worlds;

// dotnet run --project tests/Worlds -c Release -- play [country ...]
if (args is not ["play", .. var homes])
{
    Console.WriteLine("play [country ...]   plays the first hour of a game on paper, here or in the countries named");
    return;
}

var hours = (homes is [] ? ["mozambique", "croatia", "saudi_arabia"] : homes).Select(home => new PaperHour(home + "_country")).ToList();
foreach (var hour in hours)
    hour.Print(Console.Out);

// The worst of all countries counts: none of them may be dull.
Console.WriteLine(FormattableString.Invariant($"play.first_purchase {hours.Max(hour => hour.FirstPurchase)} s"));
Console.WriteLine(FormattableString.Invariant($"play.longest_wait {hours.Max(hour => hour.LongestWait)} s"));
Console.WriteLine(FormattableString.Invariant($"play.income.10min {hours.Min(hour => hour.IncomeAfter(10)):0.0} $/s"));
Console.WriteLine(FormattableString.Invariant($"play.income.60min {hours.Min(hour => hour.IncomeAfter(60)):0.0} $/s"));
Console.WriteLine($"play.never_bought {hours.Max(hour => hour.NeverBought.Count)}");
