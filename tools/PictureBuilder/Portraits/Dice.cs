namespace PictureBuilder.Portraits;

/// <summary>Chance that always falls the same for one person.</summary>
public sealed class Dice(string seed)
{
    private readonly Random _random = new(seed.Aggregate(7, (hash, letter) => unchecked(hash * 31 + letter)));

    /// <summary>In steps that keep the finished files small.</summary>
    public float Between(float least, float most) => MathF.Round((least + (most - least) * _random.NextSingle()) * 32) / 32;

    public int Number(int least, int most) => _random.Next(least, most + 1);

    public bool OneIn(int times) => _random.Next(times) == 0;

    public T Pick<T>(IReadOnlyList<T> choice) => choice[_random.Next(choice.Count)];
}
