/*
 * Fills one template row from a Present and passes its button press to the callback the list
 * supplies, so receiving and its checks stay in the list.
 */
using System.Globalization;

namespace Orvane.PresentLists;

/// <summary>One row of the present box.</summary>
public sealed class PresentContent : Component
{
    private readonly RewardIcon icon = null!;
    private readonly Text displayName = null!;
    private readonly Text description = null!;
    private readonly Text expirationText = null!;
    private readonly Button button = null!;

    public void Set(Present present, Action<Present> onPress)
    {
        var content = present.GetContent();
        icon.Set(content);
        displayName.Content = content.DisplayName;
        // Line breaks are taken out so that the description stays one run of text in the row.
        description.Content = present.description.ReplaceLineEndings("");
        expirationText.Content = present.AliveTime.ToString("受取期限：M月d日　H:mm", CultureInfo.InvariantCulture);
        button.Press.Add(() => onPress(present));
    }
}
