namespace Tessel;

/// <summary>A developer's button for trying out the <see cref="AccountService"/>. It never logs the id.</summary>
public sealed class TestAccountService : Component
{
    public void onClickCreateUIDButton()
    {
        Game.Log.Info(nameof(onClickCreateUIDButton));
        Start(GetAccount());
    }

    private static IEnumerator<Wait> GetAccount()
    {
        var hasArrived = false;
        AccountService.SharedInstance.GetAccount(_ => hasArrived = true);
        yield return Wait.Until(() => hasArrived);
    }
}
