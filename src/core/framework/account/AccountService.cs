namespace Tessel;

/// <summary>Provides the player's account id, which is generated on first use and stored encrypted.</summary>
public sealed class AccountService : Service<AccountService>
{
    private Action<string>? _getAccountCompletion;
    private string _debugClientID = "";

    /// <summary>Passes the account id to the callback. A new call replaces a callback that is still pending.</summary>
    public void GetAccount(Action<string> completion)
    {
        _getAccountCompletion = completion;
        var known = PrefUtil.GetString(PrefUtil.PrefKey.AccountPrefKey);
        if (known is null)
            OnCreateAccountComplete(Guid.NewGuid().ToString());
        else
            callBackAccount(known);
    }

    /// <summary>Stores a new id and passes it to the pending callback.</summary>
    public void OnCreateAccountComplete(string id)
    {
        PrefUtil.SetValue(PrefUtil.PrefKey.AccountPrefKey, id);
        callBackAccount(id);
    }

    /// <summary>Development aid: overrides the id that callers receive.</summary>
    public void SetDebugClientID(string id) => _debugClientID = id;

    private void callBackAccount(string id)
    {
        var completion = _getAccountCompletion;
        _getAccountCompletion = null;
        completion?.Invoke(_debugClientID.Length > 0 ? _debugClientID : id);
    }
}
