namespace Orvane;

/// <summary>Parameter of the enemy details popup.</summary>
public sealed class EnemyParameter : ControllerParameter
{
    public Enemy? selectedEnemy;
    public bool ShowLevel = true;
}
