using Engine.Objects;
using Engine.Widgets;
using Foundation.Storage;
using Toolbox.Storage.Trees;

namespace Samples.Storage;

/// <summary>All samples of the stores on one page.</summary>
public static class StoragePage
{
    public static SceneObject Compose(IPreferences preferences)
    {
        var (persistent, persistentTest) = TestPanel("Persistent");
        var (jsonFile, jsonFileTest) = TestPanel("File");
        var (folder, folderTest) = TestPanel("Folder");
        var (inner, internalTest) = TestPanel("Internal");

        return new Canvas
        {
            Components =
            [
                new FilesSample
                {
                    PersistentTest = persistentTest,
                    JsonFileTest = jsonFileTest,
                    FolderTest = folderTest,
                    InternalTest = internalTest,
                },
            ],
            Children =
            [
                new Row
                {
                    Padding = 40,
                    Gap = Theme.BigGap,
                    Wraps = true,
                    Across = Alignment.Start,
                    Children = [persistent, jsonFile, folder, inner, Form(), StoredToggle(preferences)],
                },
                new Image
                {
                    Name = "Wanderer",
                    Picture = Icons.Money,
                    Width = 32,
                    Height = 32,
                    Components = [new StorablePositionAnimation { Radius = 300, Speed = 60 }],
                },
            ],
        };
    }

    private static (Widget Panel, StorageTestPanel Test) TestPanel(string name)
    {
        var test = new StorageTestPanel
        {
            KeyInput = new TextField { Name = name + " key", Width = 320, Hint = "Key" },
            ValueInput = new TextField { Name = name + " value", Width = 320, Hint = "Value" },
            GetButton = new Button { Name = name + " get", Caption = "Get" },
            SetButton = new Button { Name = name + " set", Caption = "Set" },
            DebugButton = new Button { Caption = "Open" },
            Status = new Label { Name = name + " status" },
            Title = new Label { Width = 400, Style = Text.Heading },
            Path = new Label { Width = 400, Style = Text.Small },
        };
        var buttons = new Row { Gap = Theme.Gap, Children = [test.GetButton, test.SetButton, test.DebugButton] };

        return (Group(test, test.Title, test.Path, test.KeyInput, test.ValueInput, buttons, test.Status), test);
    }

    private static Widget Form()
    {
        var number = new TextField { Name = "Form number", Width = 320 };
        var text = new TextField { Name = "Form text", Width = 320 };
        var view = new SimpleStorageView { StorageKey = "Form", FloatValueInput = number, StringValueInput = text };
        return Group(view, new Label { Text = "Kept in preferences", Style = Text.Heading }, number, text);
    }

    private static Widget StoredToggle(IPreferences preferences)
    {
        var toggle = new Switch { Name = "Stored toggle", Caption = "Stays as it is" };
        var storage = new StorageAsset(() => new PreferencesStorage(preferences, "StorableToggle"));
        return Group(new StorableToggle { Toggle = toggle, StorageAsset = storage }, toggle);
    }

    private static Panel Group(Component component, params SceneObject[] content) => new()
    {
        Components = [component],
        Children = [new Column { Gap = Theme.Gap, Across = Alignment.Start, Children = [.. content] }],
    };
}
