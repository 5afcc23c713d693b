using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A gacha that the server currently offers to the player.</summary>
public sealed class Gacha : FormAccessible<GachaContainer, GachaForm>
{
    public void Parse(Dictionary<string, object?> data) => Id = data.Int("gacha_id");
}
