using System.Globalization;
using Engine.Objects;

namespace Toolbox.Widgets;

/// <summary>Changes how a text is shown, never what it says.</summary>
public abstract class BaseTextOverrider : Component
{
    public abstract string OverrideText(string text);
}

/// <summary>Draws what follows the decimal point smaller, so that a balance is read at a glance.</summary>
public sealed class MainPlayerBalanceTextOverrider : BaseTextOverrider
{
    /// <summary>Of the normal size.</summary>
    public float DoublePartOfMoneySizeParcent { get; set; } = 100;

    public override string OverrideText(string text) =>
        text.Replace(".", string.Format(CultureInfo.InvariantCulture, ".<size={0}%>", DoublePartOfMoneySizeParcent));
}
