using Orvane.Apps;

namespace Orvane.Gallery;

/// <summary>A dialog that opens and closes while the time scale is 0.</summary>
public sealed class PausedPopup : Exhibit
{
    public override void Build(GameObject sheet) => FirstScene.Build();

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(5),
        Pause(),
        WaitAndCapture(0.15, "opening"),
        WaitAndCapture(0.5, ""),
        Act(hand.Tap("OkCloseBtn")),
        WaitAndCapture(0.5, "closed"),
    ];

    private static IEnumerable<string?> Pause()
    {
        Game.Current.Time.Scale = 0;
        MessageDialogController.Create(new MessageDialogParameter { title = "ひとやすみ", message = "時間は止まっています。" });
        yield return null;
    }
}
