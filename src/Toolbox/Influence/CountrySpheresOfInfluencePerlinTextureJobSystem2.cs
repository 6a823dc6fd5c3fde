using Foundation.Randoms;
using Foundation.Time;
using Foundation.Values;

namespace Toolbox.Influence;

/// <summary>A faith with its share of a country, as a caller gives it.</summary>
/// <param name="PlayerKeyId">Tells the sources of a country apart.</param>
/// <param name="SpreadValue">From 0 to 1.</param>
public readonly record struct TextureSpreadSourceData(int PlayerKeyId, int CountrySphereOfInfluenceKeyId, Colour Color, float SpreadValue);

/// <summary>A picture of a country whose pixels are painted by all cores.</summary>
public abstract class BaseCountrySpheresOfInfluenceTextureJobSystem(string countryName, int width, int height, Colour emptyColor)
{
    public string CountryName => countryName;
    public int Width => width;
    public int Height => height;
    public Colour EmptyColor => emptyColor;

    public PixelTexture Texture { get; } = new("SpheresOfInfluenceTexture", width, height);

    /// <param name="sources">All that the country has. Whoever is missing vanishes.</param>
    public abstract void UpdateTexture(IReadOnlyList<TextureSpreadSourceData> sources);

    /// <inheritdoc cref="UpdateTexture"/>
    public abstract Task UpdateTextureAsync(IReadOnlyList<TextureSpreadSourceData> sources);

    /// <summary>Lets one source after the other grow or shrink in visible steps.</summary>
    /// <param name="delay">Seconds of game time after each step.</param>
    /// <param name="whenStepped">Called after each step.</param>
    public abstract Task UpdateSmoothTextureAsync(
        IReadOnlyList<TextureSpreadSourceData> sources, float step, float delay, Action? whenStepped = null);

    /// <summary>Fills the whole picture with one colour.</summary>
    public void HardSetTextureColor(Colour color)
    {
        Array.Fill(Texture.Pixels, color);
        Texture.Apply();
    }
}

/// <summary>
/// Shows all faiths of a country at once: each has a patch with a ragged edge, as large as its share. The patches stay where they are, and
/// grow and shrink at their ends.
/// </summary>
public sealed class CountrySpheresOfInfluencePerlinTextureJobSystem2 : BaseCountrySpheresOfInfluenceTextureJobSystem
{
    private const int MinCountGradations = 10;
    private const int MaxCountGradations = 3000;
    private const int Softness = 5;
    private const float Sigma = 3;

    /// <summary>Marks a cell that belongs to nobody.</summary>
    private const int Free = 0;

    private readonly IRandomSource _random;
    private readonly GaussianBlurJobSystem _gaussianBlurJobSystem = new();
    private readonly List<TextureSpreadPerlinSourceData> _spreadSources = [];

    /// <summary>Whose each band of the picture is. Neighbouring cells are neighbours in the picture, too.</summary>
    private readonly int[] _percents;

    private readonly int[] _gradationMap;

    public CountrySpheresOfInfluencePerlinTextureJobSystem2(
        string countryName, int width, int height, Colour emptyColor, IRandomSource random)
        : base(countryName, width, height, emptyColor)
    {
        _random = random;
        _percents = new int[Math.Clamp(width * height / 10, MinCountGradations, MaxCountGradations)];
        _gradationMap = Gradations.Create(width, height, _percents.Length, random);
    }

    public IReadOnlyList<int> Percents => _percents;
    public IReadOnlyList<int> GradationMap => _gradationMap;
    public IReadOnlyList<TextureSpreadPerlinSourceData> SpreadSources => _spreadSources;

    public override void UpdateTexture(IReadOnlyList<TextureSpreadSourceData> sources)
    {
        Paint(sources);
        Texture.Apply();
    }

    public override async Task UpdateTextureAsync(IReadOnlyList<TextureSpreadSourceData> sources)
    {
        await Task.Run(() => Paint(sources));
        Texture.Apply();
    }

    public override async Task UpdateSmoothTextureAsync(
        IReadOnlyList<TextureSpreadSourceData> sources, float step, float delay, Action? whenStepped = null)
    {
        var shown = _spreadSources.ConvertAll(static placed => placed.Source);
        shown.AddRange(sources
            .Where(source => !shown.Exists(other => other.PlayerKeyId == source.PlayerKeyId))
            .Select(static source => source with { SpreadValue = 0 })
            .ToList());
        for (var index = 0; index < shown.Count; index++)
        {
            var target = Find(sources, shown[index].PlayerKeyId)?.SpreadValue ?? 0;
            while (shown[index].SpreadValue != target)
            {
                var value = shown[index].SpreadValue;
                shown[index] = shown[index] with
                {
                    SpreadValue = value < target ? Math.Min(value + step, target) : Math.Max(value - step, target),
                };
                await UpdateTextureAsync(shown);
                whenStepped?.Invoke();
                await Delay.Game(delay);
            }
        }
    }

    private void Paint(IReadOnlyList<TextureSpreadSourceData> sources)
    {
        // All make room before anybody grows.
        foreach (var placed in _spreadSources.ToArray())
        {
            if (Find(sources, placed.Source.PlayerKeyId) is not { } source)
            {
                Shrink(placed, 0);
                _spreadSources.Remove(placed);
            }
            else if (source.SpreadValue < placed.Source.SpreadValue)
            {
                Shrink(placed, source.SpreadValue);
            }
        }

        foreach (var source in sources)
            Grow(source);

        var colours = _spreadSources.ToDictionary(static placed => placed.Id, static placed => placed.Source.Color);
        colours[Free] = EmptyColor;
        var colourOfBand = Array.ConvertAll(_percents, id => colours[id]);
        for (var index = 0; index < _gradationMap.Length; index++)
            Texture.Pixels[index] = colourOfBand[_gradationMap[index]];

        _gaussianBlurJobSystem.ApplyGaussianBlur(Texture.Pixels, Width, Height, Softness, Sigma);
    }

    private int CellsOf(float spreadValue) => (int)(_percents.Length * spreadValue);

    private void Shrink(TextureSpreadPerlinSourceData placed, float spreadValue)
    {
        var excess = spreadValue > 0 ? placed.CountFilledCells - CellsOf(spreadValue) : int.MaxValue;
        for (var cell = placed.Borders.First; cell <= placed.Borders.Last && excess > 0; cell++)
        {
            if (_percents[cell] != placed.Id)
                continue;

            _percents[cell] = Free;
            placed.CountFilledCells--;
            excess--;
        }

        placed.CountFilledCells = Math.Max(placed.CountFilledCells, 0);
        placed.Borders = (Math.Max(Array.IndexOf(_percents, placed.Id), 0), Math.Max(Array.LastIndexOf(_percents, placed.Id), 0));
    }

    private void Grow(TextureSpreadSourceData source)
    {
        var placed = _spreadSources.Find(other => other.Source.PlayerKeyId == source.PlayerKeyId);
        var isNew = placed is null;
        if (placed is null)
            _spreadSources.Add(placed = new TextureSpreadPerlinSourceData { Id = FindFreeId() });

        placed.Source = source;
        if (_percents[placed.Borders.First] != placed.Id && (isNew || source.SpreadValue > 0))
        {
            if (FindStart() is not { } start)
                return;

            _percents[start] = placed.Id;
            (placed.Borders, placed.CountFilledCells) = ((start, start), 0);
        }

        for (var cells = CellsOf(source.SpreadValue); placed.CountFilledCells < cells; placed.CountFilledCells++)
        {
            var (first, last) = placed.Borders;
            var left = first > 0 ? Array.LastIndexOf(_percents, Free, first - 1) : -1;
            var cell = left >= 0 ? left : Array.IndexOf(_percents, Free, last + 1);
            if (cell < 0)
                return;

            _percents[cell] = placed.Id;
            placed.Borders = (Math.Min(first, cell), Math.Max(last, cell));
        }
    }

    private int FindFreeId()
    {
        var id = Free + 1;
        while (_spreadSources.Exists(placed => placed.Id == id))
            id++;

        return id;
    }

    /// <returns>A cell in the widest gap, where a new patch has most room. Null where all is taken.</returns>
    private int? FindStart()
    {
        var (widest, length, run) = (0, 0, 0);
        for (var cell = 0; cell < _percents.Length; cell++)
        {
            run = _percents[cell] == Free ? run + 1 : 0;
            if (run > length)
                (widest, length) = (cell - run + 1, run);
        }

        return length == 0 ? null : widest + _random.Int(0, length);
    }

    private static TextureSpreadSourceData? Find(IReadOnlyList<TextureSpreadSourceData> sources, int playerKeyId)
    {
        foreach (var source in sources)
            if (source.PlayerKeyId == playerKeyId)
                return source;

        return null;
    }
}

/// <summary>A source that has its place in the picture.</summary>
public sealed class TextureSpreadPerlinSourceData
{
    /// <summary>The number in its cells.</summary>
    public required int Id { get; init; }

    public TextureSpreadSourceData Source { get; set; }

    /// <summary>The first and the last cell that are its own. Others may have cells between them.</summary>
    public (int First, int Last) Borders { get; set; }

    /// <summary>Beside the one in which it began.</summary>
    public int CountFilledCells { get; set; }
}
