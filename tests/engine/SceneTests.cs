namespace Orvane.Tests;

public sealed class SceneTests
{
    [Fact]
    public void Callbacks_run_in_order_and_stop_when_the_object_is_destroyed()
    {
        using var test = TestGame.Empty();
        var parent = new GameObject("parent") { ActiveSelf = false };
        var recorder = new GameObject("child", parent).Add<CallbackRecorder>();
        test.Step();
        Assert.Empty(recorder.Lines);

        parent.ActiveSelf = true;
        Assert.Equal(["created", "enabled"], recorder.Lines);
        test.Step(2);
        Assert.Equal(["created", "enabled", "first", "step", "frame", "late", "step", "frame", "late"], recorder.Lines);

        recorder.Lines.Clear();
        parent.Destroy();
        test.Step();
        Assert.Equal(["disabled", "destroyed"], recorder.Lines);
        Assert.False(recorder.IsAlive());
        Assert.Null(test.Game.Scene.Find<CallbackRecorder>());
    }

    [Fact]
    public void A_component_that_throws_is_logged_and_the_frame_continues()
    {
        using var test = TestGame.Empty();
        new GameObject("bad").Add<Thrower>();
        var recorder = new GameObject("good").Add<CallbackRecorder>();
        test.Step();
        Assert.Contains("frame", recorder.Lines);
        Assert.Single(test.Errors);
        test.Errors.Clear();
    }

    [Fact]
    public void A_signal_skips_handlers_of_destroyed_components()
    {
        using var test = TestGame.Empty();
        var (gone, left) = (new GameObject("gone").Add<CallbackRecorder>(), new GameObject("left").Add<CallbackRecorder>());
        var press = new Signal();
        press.Add(gone.Handle);
        press.Add(left.Handle);
        left.Handled = gone.Object.Destroy;
        press.Add(gone.Handle);
        press.Invoke();
        Assert.Equal(["created", "enabled", "heard", "disabled", "destroyed"], gone.Lines);
    }

    [Fact]
    public void A_reload_leaves_only_the_initial_and_the_persistent_objects()
    {
        using var test = TestGame.Empty();
        test.Game.Scene.Load(() => new GameObject("first"));
        new GameObject("kept") { IsPersistent = true };
        for (var i = 0; i < 50; i++)
        {
            new GameObject("more");
            test.Game.Scene.Reload();
            test.Step();
        }
        Assert.Equal(["kept", "first"], test.Game.Scene.Root.Children.Select(child => child.Name));
    }

    [Fact]
    public void Reparenting_can_keep_the_world_transform()
    {
        using var test = TestGame.Empty();
        var far = new GameObject("far") { LocalPosition = new(10, 5, 0), LocalScale = new(2), LocalAngle = 90 };
        var child = new GameObject("child") { LocalPosition = new(1, 2, 3) };
        child.SetParent(far, keepWorldTransform: true);
        Assert.Equal(1, child.Position.X, 3);
        Assert.Equal(2, child.Position.Y, 3);
        Assert.Equal(-90, child.LocalAngle, 3);
        Assert.Equal(0.5f, child.LocalScale.X, 3);
    }

    private sealed class CallbackRecorder : Component
    {
        public List<string> Lines { get; } = [];
        public Action? Handled { get; set; }

        public void Handle()
        {
            Lines.Add("heard");
            Handled?.Invoke();
        }

        protected override void OnCreated() => Lines.Add("created");
        protected override void OnEnabled() => Lines.Add("enabled");
        protected override void OnFirstFrame() => Lines.Add("first");
        protected override void OnStep() => Lines.Add("step");
        protected override void OnFrame() => Lines.Add("frame");
        protected override void OnLate() => Lines.Add("late");
        protected override void OnDisabled() => Lines.Add("disabled");
        protected override void OnDestroyed() => Lines.Add("destroyed");
    }

    private sealed class Thrower : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("as expected");
    }
}
