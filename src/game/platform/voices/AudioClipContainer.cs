/*
 * Narrows an object container to audio clips by loading its object as one.
 */
using Orvane.Assets;

namespace Orvane;

public sealed class AudioClipContainer : ObjectContainer
{
    public AudioClip? Asset => Load<AudioClip>();
}
