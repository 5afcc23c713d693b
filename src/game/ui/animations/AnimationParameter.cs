/*
 * Describes how one motion is to be played. FlipbookAnimation looks up the name and hands the
 * count, start frame, speed and label range to its sprite player. Its queue holds the same object,
 * so a change made after Next still affects what is played.
 */
namespace Orvane;

public sealed partial class FlipbookAnimation
{
    /// <summary>Playback options for a motion.</summary>
    public sealed class AnimationParameter
    {
        /// <summary>
        /// The remaining options keep their property defaults, which equal the optional arguments
        /// of the longer constructor.
        /// </summary>
        public AnimationParameter(string name, bool loop)
        {
            this.name = name;
            TimesPlay = loop ? PlayLoop : PlayAtOnce;
        }

        public AnimationParameter(
            string name, int timesPlay, int frameInitial = -1, float rateTime = 0, int kindStylePlay = -1,
            string labelStart = "", int frameOffsetStart = int.MinValue, string labelEnd = "", int frameOffsetEnd = int.MaxValue)
        {
            this.name = name;
            TimesPlay = timesPlay;
            FrameInitial = frameInitial;
            RateTime = rateTime;
            KindStylePlay = kindStylePlay;
            LabelStart = labelStart;
            FrameOffsetStart = frameOffsetStart;
            LabelEnd = labelEnd;
            FrameOffsetEnd = frameOffsetEnd;
        }

        public string name { get; set; }

        /// <summary>0 loops forever.</summary>
        public int TimesPlay { get; set; }
        public int FrameInitial { get; set; } = -1;
        public float RateTime { get; set; }
        public int KindStylePlay { get; set; } = -1;
        public string LabelStart { get; set; } = "";
        public int FrameOffsetStart { get; set; } = int.MinValue;
        public string LabelEnd { get; set; } = "";
        public int FrameOffsetEnd { get; set; } = int.MaxValue;

        /// <summary>
        /// True only for a count of 0. PlayAlternately tests for counts above 0 instead, so a
        /// negative count also makes it loop the first motion.
        /// </summary>
        public bool loop => TimesPlay == PlayLoop;
    }
}
