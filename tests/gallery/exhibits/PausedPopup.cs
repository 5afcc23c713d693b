using Orvane.Apps;

namespace Orvane.Gallery;

/// <summary>A dialog that opens, and closes, while what lies behind it stands still.</summary>
public sealed class PausedPopup : Exhibit
{
    public override void Build(GameObject sheet) => FirstScene.Build();

    public override IEnumerable<IEnumerable<string?>> Visit(Hand hand)
    {
        yield return Look(5);
        yield return Pause();
        yield return Look(0.15, "opening");
        yield return Look(0.5, "");
        yield return Act(hand.Tap("OkCloseBtn"));
        yield return Look(0.5, "closed");
    }

    private static IEnumerable<string?> Pause()
    {
        Game.Current.Time.Scale = 0;
        MessageDialogController.Create(new MessageDialogParameter { title = "ひとやすみ", message = "時間は止まっています。" });
        yield return null;
    }
}
