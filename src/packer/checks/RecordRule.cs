namespace Orvane.Packing.Checks;

/// <summary>
/// What records must keep to beyond leading somewhere, because the game counts on it. Every class that derives from it is found by
/// itself; it needs a constructor without parameters.
/// </summary>
internal abstract class RecordRule
{
    public abstract void Run(RecordCheck records);
}
