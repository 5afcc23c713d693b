namespace Orvane.Gallery;

/// <summary>Idle characters at battle size.</summary>
public abstract class Characters(string kind, int columns, float height) : Exhibit
{
    public override void Build(GameObject sheet)
    {
        var names = Game.Current.Library.NamesOf<Skin>().Where(name => name.StartsWith(kind, StringComparison.Ordinal)).ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            var at = new System.Numerics.Vector2(-320 + 640f / columns * (i % columns + 0.5f), 568 - height * (i / columns + 0.85f));
            ExhibitLayout.Put(sheet, names[i], at, ExhibitLayout.BattleSize).Play("idle");
            ExhibitLayout.Caption(sheet, names[i], at - new System.Numerics.Vector2(0, 14));
        }
    }
}

public sealed class Cats() : Characters("unit_0", columns: 6, height: 140);

public sealed class SmallEnemies() : Characters("enemy_0", columns: 4, height: 160);

public sealed class Bosses() : Characters("enemy_1", columns: 2, height: 360);

/// <summary>One enlarged walking character, with each face in turn.</summary>
public sealed class Faces : Exhibit
{
    private static readonly string[] Names = ["", "smile", "angry", "sad", "serious", "surprise", "amaze"];

    private SpritePlayer _cat = null!;

    public override void Build(GameObject sheet)
    {
        _cat = ExhibitLayout.Put(sheet, "unit_010", new(0, -200), 3);
        _cat.Play("walk");
    }

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => Names.Select(name => Show(name));

    private IEnumerable<string?> Show(string face)
    {
        _cat.Face = face;
        return WaitAndCapture(0.27, face);
    }
}

/// <summary>Every motion of a rig, looping. Pictures are taken 0.2 seconds apart.</summary>
public abstract class Motions(string skin, int columns, float size) : Exhibit
{
    public override void Build(GameObject sheet)
    {
        var rig = Game.Current.Library.Load<Skin>(skin).Rig;
        var rows = (rig.Motions.Count + columns - 1) / columns;
        for (var i = 0; i < rig.Motions.Count; i++)
        {
            var (width, height) = (640f / columns, 1136f / rows);
            var x = -320 + width * (i % columns + 0.5f);
            var y = 568 - height * (i / columns + 0.88f);
            ExhibitLayout.Put(sheet, skin, new(x, y), size).Play(i);
            ExhibitLayout.Caption(sheet, rig.Motions[i].Name, new(x, y - 18));
        }
    }

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
        Enumerable.Range(1, 6).Select(number => WaitAndCapture(0.2, $"{number}"));
}

public sealed class CatMotions() : Motions("unit_001", columns: 5, size: 0.85f);

public sealed class SlimeMotions() : Motions("enemy_001", columns: 3, size: 1.3f);

public sealed class BirdMotions() : Motions("enemy_004", columns: 3, size: 1.2f);

public sealed class GolemMotions() : Motions("enemy_005", columns: 3, size: 1.8f);

public sealed class DragonMotions() : Motions("enemy_106", columns: 2, size: 0.7f);

/// <summary>Every motion of the skins that are not characters, looping.</summary>
public abstract class EffectSheet(int columns, float height, Func<float, bool> hasWidth) : Exhibit
{
    public override void Build(GameObject sheet)
    {
        var library = Game.Current.Library;
        var shown = library.NamesOf<Skin>()
            .Where(name => !name.StartsWith("unit_", StringComparison.Ordinal) && !name.StartsWith("enemy_", StringComparison.Ordinal))
            .Where(name => hasWidth(library.Load<Skin>(name).Rig.Box.Size.X))
            .SelectMany(name => library.Load<Skin>(name).Rig.Motions.Select(motion => (Name: name, Motion: motion.Name))).ToArray();
        for (var i = 0; i < shown.Length; i++)
        {
            var box = library.Load<Skin>(shown[i].Name).Rig.Box;
            var size = MathF.Min(0.5f, MathF.Min(600f / columns / box.Size.X, (height - 30) / box.Size.Y));
            var middle = new System.Numerics.Vector2(-320 + 640f / columns * (i % columns + 0.5f), 568 - height * (i / columns + 0.45f));
            ExhibitLayout.Put(sheet, shown[i].Name, middle - box.Center * size, size).Play(shown[i].Motion);
            ExhibitLayout.Caption(sheet, $"{shown[i].Name}\n{shown[i].Motion}", middle - new System.Numerics.Vector2(0, height / 2 - 8));
        }
    }

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
        Enumerable.Range(1, 6).Select(number => WaitAndCapture(0.35, $"{number}"));
}

/// <summary>Sparks, puffs, capsules.</summary>
public sealed class Effects() : EffectSheet(columns: 7, height: 125, width => width <= 230);

/// <summary>Effects that cover much of the screen.</summary>
public sealed class LargeEffects() : EffectSheet(columns: 4, height: 126, width => width > 230);

internal static class ExhibitLayout
{
    /// <summary>Canvas units per rig unit.</summary>
    public const float BattleSize = 0.7f;

    public static SpritePlayer Put(GameObject sheet, string skin, System.Numerics.Vector2 at, float size)
    {
        var made = Game.Current.Library.Load<Template>(skin).Instantiate(sheet);
        made.LocalPosition = new(at, 0);
        made.LocalScale = new(size);
        return made.Get<SpritePlayer>()!;
    }

    public static void Caption(GameObject sheet, string text, System.Numerics.Vector2 at)
    {
        var caption = new GameObject("caption", sheet) { LocalPosition = new(at, 0) }.Add<Text>();
        (caption.Content, caption.TextSize, caption.Color) = (text, 13, new Color(0.29f, 0.17f, 0.1f));
        caption.Font = Game.Current.Library.Load<Font>("Bold");
    }
}
