using Orvane.LoadingPopups;

namespace Orvane.Tests;

/// <summary>Starts a game with test screens and popups that log their life-cycle events.</summary>
internal static class TestScreens
{
    private static readonly Local<List<string>> SharedEvents = new(() => []);

    public static List<string> Events => SharedEvents.Value;

    private static PrefabControllerActivator Activator => PrefabControllerActivator.SharedInstance;

    /// <summary>Starts the real game, skips the splash screen and opens the "First" screen.</summary>
    public static TestGame Start()
    {
        var test = TestGame.Start(code: typeof(TestScreens).Assembly);
        test.Game.Library.Add(TestContent.Of(
            Template("First", "screen"), Template("Second", "screen"), Template("Third", "screen"),
            Template("Hill", "screen"), Template("Shore", "screen"),
            Template("Lower", "popup_screen"), Template("Upper", "popup_screen")));
        test.Step(2);
        test.Game.Scene.Find<MainController>()!.StopRoutines();
        Frameworks.Controller.Create<FirstController>();
        test.Step(5);
        Events.Clear();
        return test;
    }

    /// <summary>Asserts that the top screen takes input and no loading overlay is left.</summary>
    public static void AssertTopScreenTakesInput()
    {
        Assert.True(Game.Current.Events.IsOn);
        Assert.True(Activator.ActivateRequestIsAcceptable);
        Assert.False(LoadingPopupController.Exists);
        Assert.Null(Game.Current.Scene.Find<LoadingPopup>());
        Assert.True(((Frameworks.Controller)Activator.ControllerStack.Peek()!).IsForeground);
    }

    private static (string, string) Template(string name, string frame) => ($"templates/{name}.xml", $"""
        <Template controller="{name}Controller" view="LoggingView" frame="kit/{frame}">
          <Use template="kit/button" name="{name}Btn" press="OnPress"/>
        </Template>
        """);
}

internal sealed class LoggingView : RootObject
{
    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        TestScreens.Events.Add($"{Controller.Object.Name} view will appear");
        if (LoggingPopupController.Next.Value.ViewFails)
            completion(ControllerTransitionStatus.Failed);
        else
            base.WillAppear(parameter, completion);
    }

    public override void Appear() => TestScreens.Events.Add($"{Controller.Object.Name} view appears");
    public override void Disappear() => TestScreens.Events.Add($"{Controller.Object.Name} view disappears");

    private void OnPress() => TestScreens.Events.Add($"{Controller.Object.Name} pressed");
}

internal abstract class LoggingPopupController : PopupController
{
    /// <summary>Controls how the next screen responds to <see cref="OnWillAppear"/>. A null status means that it never completes.</summary>
    public static readonly Local<Script> Next = new(() => new Script());

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        TestScreens.Events.Add($"{Object.Name} will appear");
        if (Next.Value.Throws)
            throw new InvalidOperationException("as expected");
        if (Next.Value.Status is not { } status)
            return;
        if (status.IsCompleted)
            base.OnWillAppear(ref parameter, completion);
        else
            completion(status);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        TestScreens.Events.Add($"{Object.Name} requests assets");
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnPostRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        TestScreens.Events.Add($"{Object.Name} has its assets");
        base.OnPostRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        TestScreens.Events.Add($"{Object.Name} refreshes");
        base.OnWillCloseOverlappedPopup(completion);
    }

    public override void OnAppear()
    {
        TestScreens.Events.Add($"{Object.Name} appears");
        base.OnAppear();
    }

    public override void OnDisappear()
    {
        TestScreens.Events.Add($"{Object.Name} disappears");
        base.OnDisappear();
    }

    public override void OnCancelWillAppear() => TestScreens.Events.Add($"{Object.Name} cancelled");

    internal sealed class Script
    {
        public IControllerTransitionStatus? Status { get; set; } = ControllerTransitionStatus.Completed;
        public bool Throws { get; set; }
        public bool ViewFails { get; set; }
    }
}

/// <summary>A root screen that is not a popup and logs nothing.</summary>
internal abstract class PlainController : AppController
{
    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        if (LoggingPopupController.Next.Value.Status is { IsCompleted: false } status)
            completion(status);
        else
            base.OnWillAppear(ref parameter, completion);
    }
}

internal sealed class HillController : PlainController
{
    public static string PrefabName => "Hill";
}

internal sealed class ShoreController : PlainController
{
    public static string PrefabName => "Shore";
}

/// <summary>A popup controller also works as a root screen.</summary>
internal sealed class FirstController : LoggingPopupController
{
    public static string PrefabName => "First";
}

internal sealed class SecondController : LoggingPopupController
{
    public static string PrefabName => "Second";
}

internal sealed class ThirdController : LoggingPopupController
{
    public static string PrefabName => "Third";
}

internal sealed class LowerController : LoggingPopupController
{
    public static string PrefabName => "Lower";
}

internal sealed class UpperController : LoggingPopupController
{
    public static string PrefabName => "Upper";
}
