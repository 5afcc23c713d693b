namespace Orvane.Battles;

/// <summary>Waits for a number of seconds on the battle clock, which excludes pauses.</summary>
public sealed class WaitForBattleTime(float seconds) : Wait
{
    private float _end;

    protected override void Begin(Time time) => _end = IBattle.Instance.ElapsedTime + seconds;

    protected override bool IsOver(Time time) => IBattle.Instance.ElapsedTime >= _end;
}
