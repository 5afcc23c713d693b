namespace Orvane.Gallery;

/// <summary>Text fields, radio groups, pinching, and labels and pictures that adapt to their rectangles.</summary>
public sealed class Forms : Exhibit
{
    private GameObject _page = null!;

    public override void Build(GameObject sheet) => _page = Instantiate("gallery/forms", sheet);

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, ""),
        Act(hand.Tap("Hard")),
        Act(hand.Tap("Code")),
        Act(hand.Type("123-456")),
        Act(hand.Tap("Password")),
        Act(hand.Type("secret")),
        Act(hand.Tap("Name")),
        Act(hand.Type("三毛")),
        Compose("ねこ"),
        WaitAndCapture(0.3, "composing"),
    ];

    private IEnumerable<string?> Compose(string text)
    {
        _page.Game.Input.Compose(text);
        yield return null;
    }

    private sealed class FormsPage : Component
    {
        private readonly TextField _name = null!;

        private void OnPressCopy() => Game.Device.Clipboard.SetText(_name.Content);
    }

    private sealed class PinchZoom : Component, IPinchHandler
    {
        private readonly GameObject _target = null!;

        public void OnPinch(PinchEventData pinch) =>
            _target.LocalScale = new(Math.Clamp(_target.LocalScale.X + pinch.DeltaFingerDistance / 100, 0.5f, 2));

        public void OnDrag(PointerEvent pointer) { }
    }
}
