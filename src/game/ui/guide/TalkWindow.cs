using System.Numerics;

namespace Orvane.Commons;

/// <summary>The guide's balloon. It is as wide as half of what he says, and breaks the line there.</summary>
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

    /// <summary>Says one of the lines that fit the day. When none does, the balloon stays as it is.</summary>
    /// <returns>Whether something was said.</returns>
    public bool Say()
    {
        var now = ServerTime.Now;
        var fitting = Array.FindAll(Messages, line => line.StartDateTime < now && line.EndDateTime > now);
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
