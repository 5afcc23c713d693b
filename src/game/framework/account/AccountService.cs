namespace Tessel;

/// <summary>Gives the player's account id: made at the first question, kept encrypted from then on.</summary>
public sealed class AccountService : Service<AccountService>
{
    private Action<string>? _getAccountCompletion;
    private string _debugClientID = "";

    /// <summary>A question asked before the last one was answered takes its place.</summary>
    public void GetAccount(Action<string> completion)
    {
        _getAccountCompletion = completion;
        var known = PrefUtil.GetString(PrefUtil.PrefKey.AccountPrefKey);
        if (known is null)
            OnCreateAccountComplete(Guid.NewGuid().ToString());
        else
            callBackAccount(known);
    }

    /// <summary>Keeps a new id and hands it out.</summary>
    public void OnCreateAccountComplete(string id)
    {
        PrefUtil.SetValue(PrefUtil.PrefKey.AccountPrefKey, id);
        callBackAccount(id);
    }

    /// <summary>For developers: hands out another id than the real one.</summary>
    public void SetDebugClientID(string id) => _debugClientID = id;

    private void callBackAccount(string id)
    {
        var completion = _getAccountCompletion;
        _getAccountCompletion = null;
        completion?.Invoke(_debugClientID.Length > 0 ? _debugClientID : id);
    }
}
