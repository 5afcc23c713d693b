using Orvane.Assets;

namespace Orvane.Stages;

/// <summary>An area whose boss may join the player.</summary>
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

    /// <summary>Draws whether the unit joins. The chance falls with the units that the chapter has given; the last rate stays.</summary>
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
