/*
 * Captures an object's state when constructed and later writes animated values for one channel of
 * it. Apply computes from the captured values and not from the object's present ones, so repeated
 * calls don't accumulate. Restore writes the captured values back. Animator keeps one instance per
 * target and channel, shared by its layers; a second one created during an animation would take
 * animated values for rest values.
 */
using System.Numerics;

namespace Orvane.Engine;

/// <summary>One animated channel of an object, with its value from before the animation.</summary>
internal sealed class AnimatedPart
{
    private readonly Vector3 _position;
    private readonly Quaternion _rotation;
    private readonly Vector3 _scale;
    private readonly Color _color;
    private readonly bool _isActive;
    private readonly Sprite? _sprite;
    private readonly Graphic? _graphic;

    public AnimatedPart(GameObject target, Channel channel)
    {
        Target = target;
        Channel = channel;
        _graphic = target.Get<Graphic>();
        _position = target.LocalPosition;
        _rotation = target.LocalRotation;
        _scale = target.LocalScale;
        // The default is never written back, because the Color cases need a live graphic.
        _color = _graphic?.Color ?? default;
        _isActive = target.ActiveSelf;
        _sprite = (_graphic as Picture)?.Sprite ?? (_graphic as WorldPicture)?.Sprite;
    }

    public GameObject Target { get; }
    public Channel Channel { get; }

    public void Apply(Track track, double time)
    {
        switch (Channel)
        {
            case Channel.Move:
                var move = track.At(time);
                // Z gets no offset, so the part keeps its rest depth.
                Target.LocalPosition = _position + new Vector3(move.X, move.Y, 0);
                break;
            case Channel.Turn:
                // The rest rotation is the left factor, so the turn is about the part's own z axis
                // as it stands at rest.
                Target.LocalRotation = _rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(track.At(time).X));
                break;
            case Channel.Scale:
                var scale = track.At(time);
                Target.LocalScale = _scale * new Vector3(scale.X, scale.Y, 1);
                break;
            case Channel.Color when _graphic.IsAlive():
                var color = track.At(time);
                // A rest alpha of 0.5 with a key alpha of 0.5 gives 0.25.
                _graphic.Color = new Color(_color.R * color.X, _color.G * color.Y, _color.B * color.Z, _color.A * color.W);
                break;
            case Channel.Active:
                // On and off can't be blended, so the last key decides; the loader stores true as
                // 1 and false as 0.
                Target.ActiveSelf = track.LastKeyAt(time).Value.X > 0;
                break;
            case Channel.Picture:
                Show(track.LastKeyAt(time).Sprite);
                break;
        }
    }

    public void Restore()
    {
        switch (Channel)
        {
            case Channel.Move:
                Target.LocalPosition = _position;
                break;
            case Channel.Turn:
                Target.LocalRotation = _rotation;
                break;
            case Channel.Scale:
                Target.LocalScale = _scale;
                break;
            case Channel.Color when _graphic.IsAlive():
                _graphic.Color = _color;
                break;
            case Channel.Active:
                Target.ActiveSelf = _isActive;
                break;
            case Channel.Picture:
                Show(_sprite);
                break;
        }
    }

    /// <summary>
    /// Does nothing if the graphic is missing, destroyed or of another type.
    /// </summary>
    private void Show(Sprite? sprite)
    {
        if (_graphic is Picture { IsDestroyed: false } picture)
            picture.Sprite = sprite;
        else if (_graphic is WorldPicture { IsDestroyed: false } worldPicture)
            worldPicture.Sprite = sprite;
    }
}
