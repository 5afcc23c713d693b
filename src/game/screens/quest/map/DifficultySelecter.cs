/*
 * Holds the chosen difficulty and shows its icon, name and star count. InitializeDifficulty
 * supplies the star counts and reveals the button without raising Changed; ChangeDifficulty steps
 * on and raises it.
 */
namespace Orvane.AreaSelects;

/// <summary>The button that cycles through the difficulties and shows the stars earned in the chosen one.</summary>
public sealed class DifficultySelecter : Component
{
    private readonly Picture _difficultyIcon = null!;
    private readonly Sprite[] _difficultySprites = null!;
    private readonly Text _difficultyText = null!;
    private readonly Text _starCount = null!;

    private Dictionary<Difficulty, int> _gainedStarCountHash = [];
    private int _totalStarCount;

    public Signal Changed { get; } = new();
    public Difficulty Difficulty { get; private set; }

    public void InitializeDifficulty(Difficulty difficulty, Dictionary<Difficulty, int> gainedStars, int totalStarCount)
    {
        (Difficulty, _gainedStarCountHash, _totalStarCount) = (difficulty, gainedStars, totalStarCount);
        Object.ActiveSelf = true;
        ChangeLabel();
    }

    public void ChangeDifficulty()
    {
        // Difficulties above Advanced are outside the cycle, so a press leaves them as they are.
        if (Difficulty > Difficulty.Advanced)
            return;
        Difficulty = Difficulty == Difficulty.Advanced ? Difficulty.Biginner : Difficulty + 1;
        ChangeLabel();
        // Raised last, so listeners already read the new Difficulty.
        Changed.Invoke();
    }

    private void ChangeLabel()
    {
        // A difficulty without a sprite passes null, and one without stars counts as 0, such as
        // "0/21".
        UIHelper.SetSprite(_difficultyIcon, _difficultySprites.ElementAtOrDefault((int)Difficulty));
        _difficultyText.Content = DifficultyNames.Of(Difficulty);
        _starCount.Content = $"{_gainedStarCountHash.GetValueOrDefault(Difficulty)}/{_totalStarCount}";
    }
}
