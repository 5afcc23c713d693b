using Orvane.Assets;

namespace Orvane.Stages;

/// <summary>An area whose boss can drop as a unit.</summary>
public sealed class AdventArea : Area
{
    public readonly SpriteContainer Banner = new();
    public readonly SpriteContainer Title = new();
    public readonly AdventReward[] AdventRewards = [];
    private readonly EnemySpecContainer _lastBoss = new();

    public EnemySpecForm? LastBoss => _lastBoss.Form;
    public int LastBossId => _lastBoss.Id;
    public override int AreaSelectBgNo => 1;

    public void AddToRequest()
    {
        foreach (var reward in AdventRewards)
            AddToRequest<PartyForm>(reward.PartyId, Asset.DependencyMode.WithChild);
        AddToRequest<EnemySpecForm>(LastBossId, Asset.DependencyMode.All);
    }

    /// <summary>
    /// Rolls for the unit drop. The rate is indexed by the number of earlier drops in the chapter; the last rate repeats.
    /// </summary>
    public bool CanGain(Chapter chapter, float[] rates) =>
        Game.Current.Random.NextSingle() < rates[Math.Min(chapter.AdventGainCount, rates.Length - 1)];

    public sealed class AdventReward
    {
        private readonly float[] _masterRates = [];
        private readonly float[] _guestRates = [];
        private readonly PartyContainer _party = new();

        public float[] MasterRates => _masterRates;
        public float[] GuestRates => _guestRates;
        public PartyForm? Party => _party.Form;
        public int PartyId => _party.Id;
    }
}
