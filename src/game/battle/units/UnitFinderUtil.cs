namespace Orvane.Battles;

/// <summary>Finds the targets of effects, actions and shots among the units in combat.</summary>
public static class UnitFinderUtil
{
    private static readonly Parameter DefaultParameter = new();

    public enum TargetType
    {
        Me = 0,
        Friends = 1,
        Foes = 2,
        Parties = 3,
        Enemies = 4,
        Boss = 5,
    }

    /// <summary>
    /// Flying cats and the ship are excluded, except by <see cref="TargetType.Me"/>. <see cref="TargetType.Boss"/> ignores the
    /// filter.
    /// </summary>
    public static List<Unit> FindCombatTargets(TargetType type, Parameter? param = null)
    {
        param ??= DefaultParameter;
        if (UnitManager.Instance is not { } manager)
            return [];
        var isParty = param.currentUnit?.Type == CharacterType.Party;
        return type switch
        {
            TargetType.Me when param.currentUnit is { } me => [me],
            TargetType.Friends when param.currentUnit is not null => Find(manager, param, isParty),
            TargetType.Foes when param.currentUnit is not null => Find(manager, param, !isParty),
            TargetType.Parties => Find(manager, param, parties: true),
            TargetType.Enemies => Find(manager, param, parties: false),
            TargetType.Boss => manager.FindEnemiesByRank(BossRank.Boss),
            _ => [],
        };
    }

    private static List<Unit> Find(UnitManager manager, Parameter param, bool parties)
    {
        IEnumerable<Unit> candidates = param is { distance: > 0, currentUnit: { } me }
            ? parties
                ? manager.FindPartiesByDistance(me.Object.Position, param.distance, ignoreZ: false)
                : manager.FindEnemiesByDistance(me.Object.Position, param.distance, ignoreZ: false)
            : parties
                ? manager.FindPartiesByRank(BossRank.Junior)
                : manager.FindEnemies();
        return [.. candidates.Where(unit => !unit.IsDefenseLine && Matches(unit, param))];
    }

    private static bool Matches(Unit unit, Parameter param)
    {
        if (param is { relativeAxisY: not 0, currentUnit: { } me }
            && (unit.Object.Position.Y - me.Object.Position.Y) * param.relativeAxisY <= 0)
        {
            return false;
        }
        return unit.State == UnitStateType.Combat
            && (param.element == ElementType.None || unit.Status.elementType == param.element)
            && (param.gender == GenderType.Unknown || unit is PartyUnit { Form: { } form } && form.gender == param.gender);
    }

    /// <summary>Filter of a search. Unset fields match every unit.</summary>
    public sealed class Parameter
    {
        /// <summary>The searching unit. Sides, distance and height are relative to it.</summary>
        public Unit? currentUnit;
        public float distance;
        public ElementType element;

        /// <summary>Enemies have no gender and never match one.</summary>
        public GenderType gender = GenderType.Unknown;

        /// <summary>1 for units above the searching unit, -1 for units below it.</summary>
        public int relativeAxisY;

        public Parameter() { }

        public Parameter(Unit currentUnit) => this.currentUnit = currentUnit;

        public Parameter(ElementType element) => this.element = element;

        public Parameter(GenderType gender) => this.gender = gender;

        public Parameter(Unit currentUnit, float distance, ElementType element)
        {
            this.currentUnit = currentUnit;
            this.distance = distance;
            this.element = element;
        }

        public Parameter Append(ElementType wanted)
        {
            element = wanted;
            return this;
        }

        public Parameter Append(GenderType wanted)
        {
            gender = wanted;
            return this;
        }

        public Parameter Append(float within)
        {
            distance = within;
            return this;
        }

        public Parameter AppendUpper()
        {
            relativeAxisY = 1;
            return this;
        }

        public Parameter AppendLower()
        {
            relativeAxisY = -1;
            return this;
        }
    }
}
