using Foundation.Values;

namespace Toolbox.Influence;

/// <summary>Paints how far one faith has spread in a country: so much of the picture has its colour, the rest is empty.</summary>
public abstract class BaseCountrySpheresOfInfluenceTexture(string countryName, int width, int height, Colour emptyColor)
{
    /// <summary>Updates in the background may overlap. Each changes all or nothing.</summary>
    protected Lock UpdateTextureLock { get; } = new();

    public string CountryName => countryName;
    public int Width => width;
    public int Height => height;
    public Colour EmptyColor => emptyColor;

    public PixelTexture Texture { get; } = new("SpheresOfInfluenceTexture", width, height);

    /// <summary>The faith that is shown.</summary>
    public string CurrentCountrySphereOfInfluence { get; private set; } = "";

    /// <summary>Its share of the country, from 0 to 1.</summary>
    public float SpreadValue { get; private set; }

    public Colour SpreadColor { get; private set; }

    public void UpdateTexture(string sphereKey, float spreadValue, Colour spreadColor)
    {
        Change(sphereKey, spreadValue, spreadColor, isQuick: true);
        Texture.Apply();
    }

    /// <summary>Paints on another thread.</summary>
    public async Task UpdateTextureAsync(string sphereKey, float spreadValue, Colour spreadColor)
    {
        await Task.Run(() => Change(sphereKey, spreadValue, spreadColor, isQuick: false));
        Texture.Apply();
    }

    /// <summary>Goes one step towards the wanted share. Another faith is shown as it is at once.</summary>
    /// <returns>Whether the share is reached.</returns>
    public async Task<bool> UpdateSmoothTextureAsync(string sphereKey, float targetValue, float step, Colour spreadColor)
    {
        if (sphereKey != CurrentCountrySphereOfInfluence)
            await UpdateTextureAsync(sphereKey, targetValue, spreadColor);
        else if (SpreadValue < targetValue)
            await UpdateTextureAsync(sphereKey, Math.Min(SpreadValue + step, targetValue), spreadColor);
        else if (SpreadValue > targetValue)
            await UpdateTextureAsync(sphereKey, Math.Max(SpreadValue - step, targetValue), spreadColor);

        return SpreadValue == targetValue;
    }

    /// <summary>Fills the whole picture with one colour.</summary>
    public void HardSetTextureColor(Colour color)
    {
        lock (UpdateTextureLock)
            Array.Fill(Texture.Pixels, color);

        Texture.Apply();
    }

    /// <summary>Paints the pixels anew for <see cref="SpreadValue"/>.</summary>
    /// <param name="isOther">Whether another faith was shown before.</param>
    /// <param name="isQuick">Whether the player waits for it.</param>
    protected abstract void Paint(bool isOther, bool isQuick);

    private void Change(string sphereKey, float spreadValue, Colour spreadColor, bool isQuick)
    {
        lock (UpdateTextureLock)
        {
            var isOther = sphereKey != CurrentCountrySphereOfInfluence;
            (CurrentCountrySphereOfInfluence, SpreadValue, SpreadColor) = (sphereKey, spreadValue, spreadColor);
            Paint(isOther, isQuick);
        }
    }
}
