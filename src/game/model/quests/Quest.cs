using Orvane.Belongings;

namespace Orvane;

/// <summary>A quest whose first chapters the player has been given.</summary>
public sealed class Quest : FormAccessible<QuestContainer, QuestForm>
{
    public Quest() { }

    public Quest(int id) => Id = id;
}
