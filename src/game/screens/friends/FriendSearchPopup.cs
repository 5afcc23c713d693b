using Orvane.FriendSelects;

namespace Orvane.FriendSearchPopups;

public sealed class FriendSearchPopup : RootObject
{
    private readonly TextField _inputField = null!;

    private Friend? _friend;

    private void OnPressPasteBtn()
    {
        if (Game.Device.Clipboard.GetText() is { } text)
            _inputField.Content = text.Trim();
    }

    private void OnPressCloseBtn() => ClosePopup(notifyParent: false);

    private void OnSubmitted(string code) => OnPressSearchBtn();

    private void OnPressSearchBtn() =>
        Net.Instance.AddRequest(new Users.SearchRequest(_inputField.Content.Trim()), response => _friend = response.Friend)
            .Next(OnPressSearchResult).Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private void OnPressSearchResult()
    {
        ClosePopup(notifyParent: false);
        if (_friend is null)
            DialogHelper.CreateDialog("検索結果", "検索結果が見つかりませんでした");
        else
            FriendDialogs.ShowSearchResult(_friend);
    }
}
