using System.Globalization;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Storage;
using Toolbox.Storage.Trees;

namespace Samples.Storage;

/// <summary>A form whose entries are there again after a restart.</summary>
public sealed partial class SimpleStorageView : Component
{
    private const string FloatKey = "FloatValue";
    private const string StringKey = "StringKey";

    [Service] private IPreferences _preferences;
    private PreferencesStorage _storage = null!;

    public required string StorageKey { get; set; }
    public required TextField FloatValueInput { get; set; }
    public required TextField StringValueInput { get; set; }

    protected override void WhenCreated()
    {
        _storage = new PreferencesStorage(_preferences, StorageKey);
        FloatValueInput.OnValueChanged += ChangeFloat;
        StringValueInput.OnValueChanged += ChangeString;
    }

    protected override void WhenStarted()
    {
        FloatValueInput.SetSilently(_storage.GetFloat(FloatKey).ToString(CultureInfo.InvariantCulture));
        StringValueInput.SetSilently(_storage.GetString(StringKey) ?? "");
    }

    private void ChangeString(string text) => _storage.SetString(StringKey, text);

    // While the player is still typing, "-" or "" is no number yet.
    private void ChangeFloat(string text)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out var number))
            _storage.SetFloat(FloatKey, number);
    }
}
