namespace Orvane;

/// <summary>Opens the popup that shows one enemy.</summary>
public sealed class EnemyParameter : ControllerParameter
{
    public Enemy? selectedEnemy;
    public bool ShowLevel = true;
}
