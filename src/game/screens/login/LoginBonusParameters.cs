namespace Orvane;

/// <summary>A login sheet and the day that is stamped now.</summary>
public abstract class LoginSheetParameter : ControllerParameter
{
    public LoginBonus[] loginBonuses = [];

    /// <summary>Today's cell, counted from 0.</summary>
    public int sheetIndex;

    /// <summary>The reward of the next login, or null if there is none.</summary>
    public LoginBonus? nextBonus;

    /// <summary>Today's entry, or null if the sheet is empty.</summary>
    public LoginBonus? Today => loginBonuses.Length == 0 ? null : loginBonuses[Math.Clamp(sheetIndex, 0, loginBonuses.Length - 1)];
}

public sealed class LoginBonusParamator : LoginSheetParameter
{
    /// <summary>When the player received the previous daily bonus.</summary>
    public DateTime lastLoginBonusUpdatedAt;
}

public sealed class LimitedLoginBonusParamator : LoginSheetParameter
{
    public string name = "";
}

public sealed class StartDashLoginBonusPopupParameter : LoginSheetParameter
{
    public string name = "";
}

public sealed class SpecialLoginBonusParamator : ControllerParameter
{
    public readonly SpecialLoginBonus loginBonus;

    public SpecialLoginBonusParamator(SpecialLoginBonus loginBonus) => this.loginBonus = loginBonus;
}
