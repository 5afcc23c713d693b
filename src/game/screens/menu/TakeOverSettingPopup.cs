/*
 * Shows the migration code with a copy button and lets the player set a password. The password
 * goes to the server only if its form is accepted and it equals the confirmation; the success
 * dialog is queued to follow the request.
 */
namespace Orvane.TakeOverSetting;

/// <summary>The view of the transfer settings. Neither the code nor the password may be logged.</summary>
public sealed class TakeOverSettingPopup : RootObject
{
    private readonly Text _codeText = null!;
    private readonly TextField _pwText = null!;
    private readonly TextField _pwConfirmText = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _codeText.Content = (parameter as TakeOverSettingPopupParameter ?? new()).migrationCode;
        base.WillAppear(parameter, completion);
    }

    private void OnClickCopyButton() => ClipboardHelper.Copy(_codeText.Content);

    private void OnPressSettingButton()
    {
        // Both fields are trimmed, so "abc " and "abc" count as equal. The form is checked first,
        // and its message wins if both checks would fail.
        var password = _pwText.Content.Trim();
        if (!PasswordHelper.Passwordable(password))
            CreateErrorDialog("パスワードの形式が正しくありません");
        else if (password != _pwConfirmText.Content.Trim())
            CreateErrorDialog("パスワードが一致しません");
        else
            Net.Instance.AddRequest(new TakeOvers.UpdateRequest(password)).Next(CreateSuccessDialog).Request(Net.RequestingLevel.Must);
    }

    private static void CreateErrorDialog(string message) => DialogHelper.CreateDialog("パスワードの設定に失敗しました", message);
    private static void CreateSuccessDialog() => DialogHelper.CreateDialog("パスワード設定", "パスワードの設定を完了しました。");
}
