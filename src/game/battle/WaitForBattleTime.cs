namespace Orvane.Battles;

/// <summary>Waits until the battle has gone on for so many seconds; a pause does not count.</summary>
public sealed class WaitForBattleTime(float seconds) : Wait
{
    private float _end;

    protected override void Begin(Time time) => _end = IBattle.Instance.ElapsedTime + seconds;

    protected override bool IsOver(Time time) => IBattle.Instance.ElapsedTime >= _end;
}
