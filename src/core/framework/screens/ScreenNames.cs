namespace Orvane;
/// <summary>
/// Template names of the screens and popups that are opened from a layer that may not know their controller types. The content check
/// verifies them. Everywhere else, open a screen with <c>Create&lt;T&gt;()</c>.
/// </summary>
public static class ScreenNames
{
    public const string Title = "Title";
    public const string Home = "Home";
    public const string Battle = "Battle";
    public const string InformationPopup = "InformationPopup";
    public const string AreaSelect = "AreaSelect";
    public const string ChallengeQuest = "ChallengeQuest";
    public const string RunningAreaSelect = "RunningAreaSelect";
    public const string AdventAreaSelect = "AdventAreaSelect";
    public const string ResultTop = "ResultTop";
    public const string ResultUnit = "ResultUnit";
    public const string MultiResult = "MultiResult";
    public const string Gacha = "Gacha";
    public const string GachaAnimationScene = "GachaAnimationScene";
    public const string GachaResult = "GachaResult";
    public const string PartyTop = "PartyTop";
    public const string LimitOverSelect = "LimitOverSelect";
    public const string LabTop = "LabTop";
    public const string MenuPopup = "MenuPopup";
    public const string AgeVerificationPopup = "AgeVerificationPopup";
}
