using System.Numerics;
using Engine.Objects;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Tests.Objects;

public class SceneObjectTests
{
    private readonly List<string> _log = [];
    private readonly Scene _scene = new("test", new MainLoop(), new Container());

    [Fact]
    public void A_life_has_its_steps_in_order_parents_first()
    {
        var child = new SceneObject { Name = "child", Components = [new Diary(_log)] };
        var parent = new SceneObject { Name = "parent", Components = [new Diary(_log)], Children = [child] };

        _scene.Add(parent);
        Assert.Equal(
            ["parent constructed", "child constructed", "parent created", "child created", "parent enabled", "child enabled"], Heard());

        _scene.Update();
        Assert.Equal(["parent started", "child started", "parent frame", "child frame"], Heard());

        parent.Active = false;
        parent.Active = false;
        _scene.Update();
        Assert.Equal(["parent disabled", "child disabled"], Heard());

        parent.Active = true;
        _scene.Update();
        Assert.Equal(["parent enabled", "child enabled", "parent frame", "child frame"], Heard());

        parent.Destroy();
        Assert.Equal(["parent disabled", "child disabled", "parent destroyed", "child destroyed"], Heard());
        Assert.False(Alive.Is(child));
    }

    [Fact]
    public void A_component_that_is_switched_while_others_are_created_waits_for_its_turn()
    {
        var diary = new Diary(_log);
        var child = new SceneObject { Name = "child", Components = [diary] };
        var impatient = new Impatient(() =>
        {
            diary.Enabled = false;
            diary.Enabled = true;
        });

        _scene.Add(new SceneObject { Components = [impatient], Children = [child] });

        Assert.Equal(["child constructed", "child created", "child enabled"], Heard());
    }

    [Fact]
    public void A_hidden_object_gets_its_services_and_nothing_else()
    {
        var hidden = _scene.Add(new SceneObject { Name = "screen", Active = false, Components = [new Diary(_log)] });
        _scene.Update();
        hidden.Destroy();

        Assert.Equal(["screen constructed"], Heard());
    }

    [Fact]
    public void An_object_that_switches_itself_off_in_a_hook_gets_no_further_hooks()
    {
        var shy = new SceneObject { Name = "shy" };
        shy.Add(new Diary(_log) { OnCreated = () => shy.Active = false });
        shy.Add(new Diary(_log));

        _scene.Add(shy);
        _scene.Update();
        Assert.Equal(["shy constructed", "shy constructed", "shy created"], Heard());

        shy.Active = true;
        Assert.Equal(["shy created", "shy enabled", "shy enabled"], Heard());
    }

    [Fact]
    public void An_error_in_one_component_stops_no_other()
    {
        var log = LoggingSystem.Listen();
        _scene.Add(new SceneObject
        {
            Name = "barrack",
            Components = [new Diary(_log) { OnCreated = () => throw new InvalidOperationException("no beds") }, new Diary(_log)],
        });

        Assert.Equal(2, Heard().Count(step => step == "barrack enabled"));
    }

    [Fact]
    public void An_object_that_removes_itself_in_a_hook_does_not_disturb_the_others()
    {
        var scout = new SceneObject { Name = "scout" };
        Component? leaving = null;
        leaving = new Diary(_log) { OnCreated = () => scout.Remove(leaving!) };
        scout.Add(leaving);
        scout.Add(new Diary(_log));

        _scene.Add(scout);
        _scene.Update();

        Assert.Equal(
            [
                "scout constructed",
                "scout constructed",
                "scout created",
                "scout destroyed",
                "scout created",
                "scout enabled",
                "scout started",
                "scout frame",
            ],
            Heard());
    }

    [Fact]
    public void An_error_at_the_end_of_a_token_leaves_nothing_switched_on()
    {
        var log = LoggingSystem.Listen();
        var child = new SceneObject { Name = "child", Components = [new Diary(_log)] };
        var parent = _scene.Add(new SceneObject { Name = "parent", Components = [new Diary(_log)], Children = [child] });
        parent.WhileEnabled.Register(() => throw new InvalidOperationException("no way out"));
        parent.WhileAlive.Register(() => throw new InvalidOperationException("no end"));
        Heard();

        parent.Active = false;
        Assert.Equal(["parent disabled", "child disabled"], Heard());
        Assert.False(child.ActiveInHierarchy);

        parent.Destroy();
        Assert.Equal(["parent destroyed", "child destroyed"], Heard());
        Assert.Equal(2, log.Errors.Count());
    }

    [Fact]
    public void A_component_that_leaves_the_frame_lists_does_not_disturb_the_others()
    {
        var objects = new[] { "first", "second", "third" }
            .Select(name => _scene.Add(new SceneObject { Name = name, Components = [new Diary(_log)] }))
            .ToList();
        _scene.Update();
        Heard();

        objects[0].Active = false;
        _scene.Update();
        _scene.Update();

        Assert.Equal(["first disabled", "second frame", "third frame", "second frame", "third frame"], Heard());
    }

    [Fact]
    public void Children_may_leave_during_a_loop_over_them()
    {
        var list = _scene.Add(new SceneObject { Children = [new SceneObject(), new SceneObject(), new SceneObject()] });

        foreach (var row in list.Children)
            row.Destroy();

        Assert.Empty(list.Children);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world()
    {
        var ship = _scene.Add(new SceneObject { LocalPosition = new Vector3(10, 5, 1) });
        var harbour = _scene.Add(
            new SceneObject { LocalPosition = new Vector3(3, 3, 2), LocalRotation = 90, LocalScale = new Vector2(2) });

        ship.SetParent(harbour);

        Assert.Equal(10, ship.Position.X, 4);
        Assert.Equal(5, ship.Position.Y, 4);
        Assert.Equal(1, ship.Position.Z, 4);
        Assert.Equal(0, ship.Rotation, 4);

        harbour.LocalPosition = new Vector3(4, 3, 2);
        Assert.Equal(11, ship.Position.X, 4);
    }

    [Fact]
    public void Its_tokens_end_with_the_switch_and_with_the_object()
    {
        var view = _scene.Add(new SceneObject());
        var (enabled, alive) = (view.WhileEnabled, view.WhileAlive);

        view.Active = false;
        Assert.True(enabled.IsCancellationRequested);
        Assert.False(alive.IsCancellationRequested);

        view.Destroy();
        Assert.True(alive.IsCancellationRequested);
    }

    private List<string> Heard()
    {
        var heard = _log.ToList();
        _log.Clear();
        return heard;
    }

    private sealed class Diary(List<string> log) : Component
    {
        public Action? OnCreated { get; init; }

        public void Construct() => Write("constructed");

        protected override void WhenCreated()
        {
            Write("created");
            OnCreated?.Invoke();
        }

        protected override void WhenEnabled() => Write("enabled");

        protected override void WhenStarted() => Write("started");

        protected override void EachFrame() => Write("frame");

        protected override void WhenDisabled() => Write("disabled");

        protected override void WhenDestroyed() => Write("destroyed");

        private void Write(string step) => log.Add($"{Owner.Name} {step}");
    }

    private sealed class Impatient(Action act) : Component
    {
        protected override void WhenCreated() => act();
    }
}
