/*
 * Holds a unit's damage factors in two sparse tables each for dealing and taking damage, which
 * UnitStatus.GetDamageBoost multiplies together. Writes to the tables go through the private Set,
 * which keeps only factors other than 1, and lookups fall back to 1. Cloning copies the tables
 * too, so a unit's working status can change without altering its base.
 */
namespace Orvane;

/// <summary>A unit's damage multipliers.</summary>
public sealed class Boosts
{
    /// <summary>For damage that the unit deals.</summary>
    public Boost Offense { get; set; } = new();

    /// <summary>For damage that the unit takes.</summary>
    public Boost Defense { get; set; } = new();

    public Boosts Clone() => new() { Offense = Offense.Clone(), Defense = Defense.Clone() };

    /// <summary>Multipliers keyed by attack property or tribe. Missing entries are 1.</summary>
    public sealed class Boost
    {
        private readonly Dictionary<BoostProperties, float> _propBoosts;
        private readonly Dictionary<int, float> _tribalBoosts;

        public Boost()
            : this([], [])
        {
        }

        private Boost(Dictionary<BoostProperties, float> propBoosts, Dictionary<int, float> tribalBoosts)
        {
            _propBoosts = propBoosts;
            _tribalBoosts = tribalBoosts;
        }

        /// <summary>
        /// Matches the exact flag combination: a factor stored for Strike | Boss is not found under
        /// Strike alone, so callers look up each combination separately.
        /// </summary>
        public float Get(BoostProperties properties) => _propBoosts.GetValueOrDefault(properties, 1);

        public float Get(int tribalType) => _tribalBoosts.GetValueOrDefault(tribalType, 1);

        public void Set(BoostProperties properties, float boost) => Set(_propBoosts, properties, boost);

        public void Set(int tribalType, float boost) => Set(_tribalBoosts, tribalType, boost);

        /// <summary>
        /// Factors stack by multiplication: 1.5 and then 2 gives 3.
        /// </summary>
        public void Multiply(BoostProperties properties, float boost) => Set(properties, Get(properties) * boost);

        public void Multiply(int tribalType, float boost) => Set(tribalType, Get(tribalType) * boost);

        /// <summary>Multiplies strike, combat and magic damage for the given property. Bomb damage is unaffected.</summary>
        public void MultiplyAttacks(BoostProperties qualifier, float boost)
        {
            Multiply(qualifier | BoostProperties.Strike, boost);
            Multiply(qualifier | BoostProperties.Combat, boost);
            Multiply(qualifier | BoostProperties.Magic, boost);
        }

        public Boost Clone() => new(new(_propBoosts), new(_tribalBoosts));

        private static void Set<T>(Dictionary<T, float> boosts, T key, float boost)
            where T : notnull
        {
            // A missing key reads as 1, so removal changes no result. The comparison is exact: 0.5
            // doubled drops the entry, while a product just off 1 stays.
            if (boost == 1)
                boosts.Remove(key);
            else
                boosts[key] = boost;
        }
    }
}
