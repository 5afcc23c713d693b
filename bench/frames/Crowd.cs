namespace Orvane.Bench;

/// <summary>Forty walking characters under a battle camera, as many as the busiest battle shows.</summary>
internal static class Crowd
{
    private static readonly string[] Skins = ["unit_001", "unit_002", "unit_007", "enemy_001", "enemy_002", "enemy_101"];

    public static void Create()
    {
        new GameObject("camera").Add<Camera>().Height = 16;
        for (var i = 0; i < 40; i++)
        {
            var player = new GameObject("character")
            {
                LocalPosition = new(-3.5f + i % 8, -6 + i / 8 * 2.5f, 0),
                LocalScale = new(1 / 71f),
            }.Add<SpritePlayer>();
            player.Skin = Game.Current.Library.Load<Skin>(Skins[i % Skins.Length]);
            player.Play("walk", times: 0);
        }
    }
}
