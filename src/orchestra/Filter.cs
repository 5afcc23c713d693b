namespace Orvane.Orchestra;

/// <summary>A state-variable filter.</summary>
internal struct Filter
{
    private double _g, _damping, _scale;
    private double _a, _b;

    public void Tune(double hertz, double q)
    {
        _g = Math.Tan(Math.PI * hertz / Track.Rate);
        _damping = 1 / q;
        _scale = 1 / (1 + _g * (_g + _damping));
    }

    /// <summary>Filters one sample and returns the low-pass output and the band-pass output with unity peak gain.</summary>
    public (double Low, double Band) Run(double x)
    {
        var high = (x - (_g + _damping) * _a - _b) * _scale;
        var band = _g * high + _a;
        var low = _g * band + _b;
        _a = _g * high + band;
        _b = _g * band + low;
        return (low, _damping * band);
    }
}
