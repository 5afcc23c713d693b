namespace Orvane.Battles;

/// <summary>The cats' answers to the local player. A new one cuts off the one before it.</summary>
internal sealed class CatVoices
{
    private AudioSource? _last;

    public void AnswerSelection(Party cat) => Say(cat, "call");

    public void AnswerLaunch(Party cat) => Say(cat, "go");

    /// <summary>Cats without a voice of their own share that of their element.</summary>
    private void Say(Party cat, string word)
    {
        if (_last.IsAlive())
            _last.Stop();
        var own = $"unit_{cat.Id:D3}_{word}";
        _last = SoundCVHelper.Play(
            SoundCVHelper.Load(own) is null ? $"cat_{cat.SpecForm.elementType.ToString().ToLowerInvariant()}" : own);
    }
}
