namespace Orvane.Packing.Checks;

/// <summary>
/// An invariant of the records that the game relies on. Subclasses are discovered by reflection and need a parameterless
/// constructor.
/// </summary>
internal abstract class RecordRule
{
    public abstract void Run(RecordCheck records);
}
