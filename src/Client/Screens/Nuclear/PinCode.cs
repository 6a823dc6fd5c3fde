using System.Globalization;
using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Services;

namespace Client.Screens.Nuclear;

/// <summary>Four digits on a slip of paper. They protect nothing: typing them gives the player time to think.</summary>
public sealed class PinCode
{
    /// <summary>A source of chance of its own: this code is only for show, and must not change the draws of the world.</summary>
    private readonly RandomSource _chance = new();

    public int LastPinCode { get; private set; }

    public int Generate() => LastPinCode = _chance.IntInclusive(1000, 9999);

    public bool IsValid(string typed) => typed == LastPinCode.ToString(CultureInfo.InvariantCulture);
}

/// <summary>The pad on which the code is typed, with the mouse or the keys.</summary>
public sealed partial class PinCodeView : Column
{
    private const int RequiredLength = 4;

    private static readonly BoxStyle Typed = BoxStyles.None with { Fill = Theme.Pale, Radius = 9 };
    private static readonly BoxStyle Empty = BoxStyles.None with { Edge = Theme.EdgeBright, EdgeWidth = 2, Radius = 9 };
    private static readonly ControlLook KeyLook = ButtonLook.Secondary with
    {
        Height = 151,
        Text = Text.Title with { Size = 30 },
        IconSize = 22,
    };

    private readonly Button[] _digitButtons = new Button[10];
    private readonly Button _clearButton = new() { Icon = Icons.Left, Look = KeyLook, Name = "Clear" };
    private readonly Box[] _dots = new Box[RequiredLength];
    private readonly PinCode _code;
    private string _currentPin = "";

    public PinCodeView(PinCode code)
    {
        _code = code;
        for (var digit = 0; digit < _digitButtons.Length; digit++)
        {
            var pressed = digit;
            _digitButtons[digit] = new Button { Caption = $"{digit}", Look = KeyLook, Name = $"Digit {digit}" };
            _digitButtons[digit].OnClick += () => OnDigitPressed(pressed);
        }

        for (var i = 0; i < _dots.Length; i++)
            _dots[i] = new Box { Width = 18, Height = 18, Style = Empty };

        _clearButton.OnClick += ClearLastDigit;
        Gap = 18;
        Children =
        [
            new Box
            {
                Style = BoxStyles.Well,
                Height = 84,
                Children = [new Row { Anchors = Anchors.Centre, Gap = 20, Children = [.. _dots] }],
            },
            new Grid
            {
                Columns = 3,
                Cell = new Vector2(0, KeyLook.Height),
                Gap = new Vector2(12),
                Children = [.. _digitButtons[1..], new Widget(), _digitButtons[0], _clearButton],
            },
        ];
        Add(new Keys());
    }

    public event Action? OnSuccess;

    public void ClearAll() => Show("");

    public void ClearLastDigit()
    {
        if (_currentPin.Length > 0)
            Show(_currentPin[..^1]);
    }

    public void OnDigitPressed(int digit)
    {
        if (_currentPin.Length == RequiredLength)
            return;

        Show(_currentPin + digit.ToString(CultureInfo.InvariantCulture));
        if (_currentPin.Length < RequiredLength)
            return;

        if (_code.IsValid(_currentPin))
            OnSuccess?.Invoke();
        else
            ClearAll();
    }

    private void Show(string pin)
    {
        _currentPin = pin;
        for (var i = 0; i < _dots.Length; i++)
            _dots[i].Style = i < pin.Length ? Typed : Empty;
    }

    private sealed partial class Keys : Component
    {
        [Service] private Keyboard _keyboard;

        private PinCodeView Pad => (PinCodeView)Owner;

        protected override void EachFrame()
        {
            if (!Pad.Interactable)
                return;

            if (_keyboard.WentDown(Key.Backspace))
                Pad.ClearLastDigit();

            if (_keyboard.TypedDigit() is { } digit)
                Pad.OnDigitPressed(digit);
        }
    }
}
