using System.Numerics;

namespace Orvane.Commons;

/// <summary>The guide's speech balloon. It splits the text into two equal lines and sizes itself to fit.</summary>
public sealed class TalkWindow : Component
{
    private const float LetterWidth = 18;
    private const float Height = 81;
    private const float Padding = 50;
    private const float TextHeight = 38;

    private readonly Text message = null!;
    private readonly Rectangle talkBg = null!;

    private static DrRezoMessage[] Messages => Asset.Load<DrRezoMessages>("DrRezoMessages.asset")?.messages ?? [];

    public bool HasMessages() => Messages.Length > 0;

    public void Hide() => Object.ActiveSelf = false;

    /// <summary>Shows a random line that is valid today. If there is no such line, the balloon is unchanged.</summary>
    /// <returns>Whether a line was shown.</returns>
    public bool Say()
    {
        var now = ServerTime.Now;
        var fitting = Array.FindAll(Messages, line => line.IsValidAt(now));
        if (fitting.Length == 0)
            return false;

        var text = fitting[Game.Random.Next(fitting.Length)].message;
        var half = (text.Length + 1) / 2;
        talkBg.Size = new Vector2(half * LetterWidth + Padding, Height);
        message.Object.Rectangle!.Size = new Vector2(half * LetterWidth, TextHeight);
        message.Content = text.Insert(half, "\n");
        Object.ActiveSelf = true;
        return true;
    }
}
