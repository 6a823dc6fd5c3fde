using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;
using Geography;

namespace Client.Map;

/// <summary>The world as an atlas shows it, every country apart from its neighbours. A click names a country and flies there.</summary>
public static class WorldTour
{
    private static readonly Colour[] Tones =
        [.. new[] { "#3F7FD1", "#C48C34", "#B9483F", "#8A5BB0", "#3F9A6B", "#CFD6E0", "#5B6B80" }.Select(Colour.Parse)];

    public static void Compose(Scene scene)
    {
        var map = new GameMap(scene.Container.Get<WorldMap>());
        Paint(map);
        var name = new Label { Style = Text.Title };
        var card = new Panel { Active = false, Anchors = Anchors.BottomEdge, Width = 420, Height = 80, Margin = Theme.Margin, Children = [name] };
        map.Pointer.OnCountryClick += (region, _) =>
        {
            name.Text = region.Country.Name;
            card.Active = true;
        };
        scene.Add(map);
        scene.Add(new Canvas { Children = [card] });
    }

    private static void Paint(GameMap map)
    {
        var tones = new Dictionary<MapCountry, int>();
        foreach (var country in map.World.Countries.OrderByDescending(country => country.Neighbours.Count))
        {
            var taken = country.Neighbours.Where(tones.ContainsKey).Select(neighbour => tones[neighbour]).ToHashSet();
            tones[country] = Enumerable.Range(0, Tones.Length).OrderBy(tone => taken.Contains(tone)).ThenBy(tone => (tone + country.Index) % Tones.Length).First();
            map.Ground.SetColour(country, Tones[tones[country]]);
        }

        map.Ground.SetColourOfPlainLand(Colour.Parse("#2B3544"));
    }
}
