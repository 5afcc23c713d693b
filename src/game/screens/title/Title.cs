namespace Orvane.Titles;

public sealed class Title : RootObject
{
    private void OnPressStart()
    {
        if (Controller.IsForeground)
            DialogHelper.CreateDialog("おしらせ", "島がゴロゴロ鳴いています。\nきょうは、いい日になりそうです。");
    }
}
