using Foundation.Randoms;
using Foundation.Values;

namespace Toolbox.Influence;

/// <summary>Lets a faith grow like mould: each new pixel joins one that is there already. It draws back in the opposite order.</summary>
public sealed class CountrySpheresOfInfluenceTexture(
    string countryName, int width, int height, Colour emptyColor, IRandomSource random)
    : BaseCountrySpheresOfInfluenceTexture(countryName, width, height, emptyColor)
{
    private const int MostSeeds = 10;

    /// <summary>Of a hundred free neighbours, so many are taken in one pass. Fewer make the edge more ragged.</summary>
    private const int TakenOfHundred = 11;

    private readonly bool[] _isBusy = new bool[width * height];
    private readonly List<int> _lastFilledPixels = [];

    public int BusyCount => _lastFilledPixels.Count;

    public bool IsBusy(int x, int y) => _isBusy[y * Width + x];

    protected override void Paint(bool isOther, bool isQuick)
    {
        if (isOther)
            ClearNeighborsTexturePixels(BusyCount);

        var change = (int)(Math.Clamp(SpreadValue, 0, 1) * _isBusy.Length) - BusyCount;
        if (change > 0)
            FillNeighborsTexturePixels(change);
        else
            ClearNeighborsTexturePixels(-change);

        for (var index = 0; index < _isBusy.Length; index++)
            Texture.Pixels[index] = _isBusy[index] ? SpreadColor : EmptyColor;
    }

    /// <param name="count">No more than are free.</param>
    private void FillNeighborsTexturePixels(int count)
    {
        var end = BusyCount + count;
        if (BusyCount == 0)
            for (var seeds = random.IntInclusive(1, Math.Min(count, MostSeeds)); seeds > 0; seeds--)
                TryFill(random.Int(0, _isBusy.Length));

        // The list grows meanwhile: a pixel passes the faith on as soon as it has it.
        while (BusyCount < end)
            for (var filled = 0; filled < BusyCount; filled++)
                if (!TryGrow(_lastFilledPixels[filled], end))
                    return;
    }

    private void ClearNeighborsTexturePixels(int count)
    {
        foreach (var pixel in _lastFilledPixels[^count..])
            _isBusy[pixel] = false;

        _lastFilledPixels.RemoveRange(BusyCount - count, count);
    }

    /// <returns>False once there are enough.</returns>
    private bool TryGrow(int pixel, int end)
    {
        var (x, y) = (pixel % Width, pixel / Width);
        for (var row = Math.Max(y - 1, 0); row <= Math.Min(y + 1, Height - 1); row++)
        {
            for (var column = Math.Max(x - 1, 0); column <= Math.Min(x + 1, Width - 1); column++)
            {
                if (!_isBusy[row * Width + column] && random.Int(0, 100) < TakenOfHundred)
                    TryFill(row * Width + column);

                if (BusyCount == end)
                    return false;
            }
        }

        return true;
    }

    private void TryFill(int pixel)
    {
        if (_isBusy[pixel])
            return;

        _isBusy[pixel] = true;
        _lastFilledPixels.Add(pixel);
    }
}
