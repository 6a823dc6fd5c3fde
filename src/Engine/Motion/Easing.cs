namespace Engine.Motion;

/// <summary>How a movement gains and loses speed.</summary>
public enum Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InQuart,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
}

/// <summary>Converts the share of the time into the share of the way.</summary>
public static class Easing
{
    /// <summary>How far "back" swings past its end: a tenth of the way.</summary>
    private const float Overshoot = 1.70158f;

    /// <summary>Length of one swing of "elastic", as a share of the whole time.</summary>
    private const float Swing = 0.3f;

    /// <param name="share">From 0 to 1; both ends are hit exactly.</param>
    public static float At(this Ease ease, float share) => share switch
    {
        <= 0 => 0,
        >= 1 => 1,
        _ => ease switch
        {
            Ease.InSine => 1 - MathF.Cos(share * MathF.PI / 2),
            Ease.OutSine => MathF.Sin(share * MathF.PI / 2),
            Ease.InOutSine => (1 - MathF.Cos(share * MathF.PI)) / 2,
            Ease.InQuad => InQuad(share),
            Ease.OutQuad => 1 - InQuad(1 - share),
            Ease.InOutQuad => share < 0.5f ? InQuad(share * 2) / 2 : 1 - InQuad(2 - share * 2) / 2,
            Ease.InQuart => InQuad(InQuad(share)),
            Ease.InBack => InBack(share),
            Ease.OutBack => 1 - InBack(1 - share),
            Ease.InOutBack => share < 0.5f ? InBack(share * 2) / 2 : 1 - InBack(2 - share * 2) / 2,
            Ease.InElastic => InElastic(share),
            Ease.OutElastic => 1 - InElastic(1 - share),
            Ease.InOutElastic => share < 0.5f ? InElastic(share * 2) / 2 : 1 - InElastic(2 - share * 2) / 2,
            _ => share,
        },
    };

    private static float InQuad(float share) => share * share;

    private static float InBack(float share) => share * share * ((Overshoot + 1) * share - Overshoot);

    private static float InElastic(float share) =>
        -MathF.Pow(2, 10 * (share - 1)) * MathF.Sin((share - 1 - Swing / 4) * MathF.Tau / Swing);
}
