/*
 * Writes a campaign's title and message from its LimitedLoginBonusParamator, then lets the base
 * sheet continue.
 */
using Orvane.LoginBonuses;

namespace Orvane.LimitedLoginBonusPopups;

/// <summary>The sheet of a campaign.</summary>
public sealed class LimitedLoginBonusPopup : LoginSheetPopup
{
    private readonly Text _titleText = null!;
    private readonly Text _messageText = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var (sheet, texts) = ((LimitedLoginBonusParamator)parameter!, GameText.Instance);
        // sheetIndex counts from 0, so index 2 gives day 3, followed by the campaign's name.
        _titleText.Content = $"{sheet.sheetIndex + 1}日目{sheet.name}";
        _messageText.Content = Mention(texts.sceneLimitedLoginBonusPopupMessageFirst, sheet.Today);
        // Without a next reward the message stays at one line, since there is nothing to announce.
        if (sheet.nextBonus is not null)
            _messageText.Content += "\n" + Mention(texts.sceneLimitedLoginBonusPopupMessageSecond, sheet.nextBonus);
        base.WillAppear(parameter, completion);
    }
}
