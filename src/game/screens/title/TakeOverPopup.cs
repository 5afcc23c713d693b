/*
 * Sends the entered transfer code and password, and puts the received account on this device.
 * OnPressTakeOver answers an empty field with an error dialog; otherwise it sends the request, and
 * the reply goes to Apply. Apply stores the account, forgets the former player's data and ends in
 * a dialog that restarts the game.
 */
using Orvane.TakeOvers;

namespace Orvane.TakeOver;

/// <summary>The view of the account transfer. Neither the code nor the password may be logged.</summary>
public sealed class TakeOverPopup : RootObject
{
    private readonly TextField _codeText = null!;
    private readonly TextField _pwText = null!;

    private void OnPressTakeOver()
    {
        // Neither contains spaces, but both are often pasted with surrounding ones. The letters of a code are capitals.
        var request = new ExecuteRequest
        {
            code = _codeText.Content.Trim().ToUpperInvariant(),
            password = _pwText.Content.Trim(),
            newClientId = AccountData.CreateClientId(),
        };
        // The values are already trimmed, so a field of spaces counts as empty. If both are empty,
        // only the missing code is reported.
        if (request.code.Length == 0)
            CreateErrorDialog("引き継ぎコードがありません");
        else if (request.password.Length == 0)
            CreateErrorDialog("パスワードの形式が正しくありません");
        else
            Net.Instance.AddRequest(request, response => Apply(request.newClientId, response.secret)).Request(Net.RequestingLevel.Must);
    }

    private static void Apply(string clientId, string encryptedSecret)
    {
        // On failure the method returns before LocalPlayer.Forget, so the present player's data is
        // kept for another try.
        if (!AccountData.Instance.TryTakeOver(clientId, encryptedSecret))
        {
            CreateErrorDialog("引き継ぎできませんでした。\nもう一度お試しください。");
            return;
        }
        LocalPlayer.Forget();
        GameData.Instance.FirstViewEnable = false;
        GameData.Instance.Save();
        CreateSuccessDialog();
    }

    private static void CreateErrorDialog(string message) => DialogHelper.CreateDialog("引き継ぎエラー", message);

    /// <summary>
    /// OK restarts the application without clearing the cache, so the game begins again with the
    /// account just stored.
    /// </summary>
    private static void CreateSuccessDialog() =>
        MessageDialogController.Create(new MessageDialogParameter("引き継ぎ完了", "プレイデータの引き継ぎを完了しました。")
        {
            dontClose = true,
            onPushOkBtn = () => AppController.RestartApplication(cacheClear: false),
        });
}
