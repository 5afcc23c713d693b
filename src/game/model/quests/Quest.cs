using Orvane.Belongings;

namespace Orvane;

/// <summary>A quest whose starting chapters the player has unlocked.</summary>
public sealed class Quest : FormAccessible<QuestContainer, QuestForm>
{
    public Quest() { }

    public Quest(int id) => Id = id;
}
