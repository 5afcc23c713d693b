namespace Orvane.Battles.Shots;

/// <summary>Something that a unit has fired.</summary>
public class Shot : Component
{
    public ElementType elementType;
    public BoostProperties property = BoostProperties.Magic;
    public bool isHazardWall;

    /// <summary>The same in every player's game.</summary>
    public string Id { get; private set; } = "";
    public IUnit Owner { get; private set; } = null!;
    public float Value { get; private set; }
    public ShotLauncherForm Form { get; private set; } = null!;

    public void Initialize(ShotLauncherForm form, IUnit owner, string id, float value, bool hazardWall, BoostProperties boostProperty)
    {
        Form = form;
        Owner = owner;
        Id = id;
        Value = value;
        isHazardWall = hazardWall;
        property = boostProperty;
    }
}
