using System.Globalization;

namespace Engine.Widgets.Texts;

/// <summary>Draws what follows the decimal point smaller, so that a balance is read at a glance.</summary>
public sealed class MainPlayerBalanceTextOverrider : BaseTextOverrider
{
    /// <summary>Of the normal size.</summary>
    public float DoublePartOfMoneySizeParcent { get; set; } = 100;

    public override string OverrideText(string text) =>
        text.Replace(".", string.Format(CultureInfo.InvariantCulture, ".<size={0}%>", DoublePartOfMoneySizeParcent));
}
