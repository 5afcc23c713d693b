namespace Orvane;

/// <summary>Shows several texts in turn in the label on the same object.</summary>
[Needs(typeof(Text))]
public sealed class AutoChangeText : Component
{
    private string[] _contents = [];
    private float _interval = 3;
    private bool _loop;
    private double _started;

    public Text Text => Object.Get<Text>()!;

    /// <summary>Seconds since <see cref="Prepare"/>.</summary>
    public float Progress => (float)(Time.Real - _started);

    /// <summary>Shows each text for <paramref name="interval"/> seconds. Without looping, it returns to the first text and stops.</summary>
    public void Prepare(string[] texts, float interval, bool loop)
    {
        (_contents, _interval, _loop, _started) = (texts, interval, loop, Time.Real);
        IsEnabled = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        var length = _interval * _contents.Length;
        if (length <= 0)
            StopAt("");
        else if (!_loop && Progress > length)
            StopAt(_contents[0]);
        else
            Text.Content = _contents[Math.Min((int)(Progress % length / _interval), _contents.Length - 1)];
    }

    private void StopAt(string text)
    {
        Text.Content = text;
        IsEnabled = false;
    }
}
