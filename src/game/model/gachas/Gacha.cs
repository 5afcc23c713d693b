using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A gacha that the server currently offers to the player.</summary>
public sealed class Gacha : FormAccessible<GachaContainer, GachaForm>, IParameterable
{
    public DateTime beganTime;
    public DateTime endedTime;
    private int _remainCount = -1;
    private int _choiceCount;
    private int _limitTimeHour;

    public Gacha() { }

    public Gacha(int id) => Id = id;

    public Gacha(Dictionary<string, object?> data) => Parse(data);

    public Sprite? Banner => Form?.banner.Asset;

    /// <summary>The draws left, or -1 without a limit.</summary>
    public int RemainCount => _remainCount;

    /// <summary>How often the player has drawn this gacha.</summary>
    public int ChoiceCount => _choiceCount;

    /// <summary>Whether the offer is open now. Both bounds are included, and an offer with a start but no end is closed.</summary>
    public bool IsEnable
    {
        get => Form is { isEnable: true }
            && (beganTime == default && endedTime == default || beganTime <= ServerTime.Now && ServerTime.Now <= endedTime);
        set => Form?.isEnable = value;
    }

    /// <summary>Whether the draw limit, if any, allows another draw.</summary>
    public bool ValidCount => Form is { limitCount: 0 } || _remainCount != 0;

    /// <summary>Whether the offer or the player's own deadline has passed.</summary>
    public bool HasEnded => endedTime != default && ServerTime.Now > endedTime || ServerTime.Now > ExpireTime;

    /// <summary>The player's own deadline, counted from the creation of the account, or <see cref="DateTime.MaxValue"/>.</summary>
    public DateTime ExpireTime => _limitTimeHour == 0
        ? DateTime.MaxValue
        : ServerTime.After(GameData.Instance.Player.CreatedAt, TimeSpan.FromHours(_limitTimeHour));

    public void RemainCountDecrement()
    {
        if (_remainCount >= 1)
            _remainCount--;
    }

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.IntOrZero("gacha_id");
        Form?.Set(data);
        beganTime = data.TimeIfSet("began_at");
        endedTime = data.TimeIfSet("ended_at");
        _remainCount = data.IntOrZero("remain_count");
        _limitTimeHour = data.IntOrZero("limit_time_hour");
        _choiceCount = data.IntOrZero("choice_count");
    }

    public Dictionary<string, object> CreateParameter() => new() { ["gacha_id"] = Id };
}
