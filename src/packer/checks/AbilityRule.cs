namespace Orvane.Packing.Checks;

internal sealed class AbilityRule : RecordRule
{
    private const string ValueCountMismatch = "_values: Each effect needs one value.";

    public override void Run(RecordCheck records)
    {
        foreach (var ability in records.Of<AbilityForm>().Where(ability => ability.Values.Length != ability.Effects.Length))
            records.Fault(ability, ValueCountMismatch);
        foreach (var skill in records.Of<SkillForm>().Where(skill => skill.Values.Length != skill.Effects.Length))
            records.Fault(skill, ValueCountMismatch);
        foreach (var magic in records.Of<MagicForm>().Where(magic => magic.GetValue(1) == 0))
            records.Fault(magic, "_values: The level 1 value must not be 0.");
    }
}
