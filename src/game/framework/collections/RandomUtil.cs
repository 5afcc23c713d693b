namespace Orvane;

public static class RandomUtil
{
    /// <summary>
    /// Swaps every element with any other, which costs one random number each. Not all orders are equally likely; seeded games rely on
    /// the draws as they are.
    /// </summary>
    public static void Shuffle<T>(ref List<T> list)
    {
        if (list.Count < 2)
            return;
        for (var i = 0; i < list.Count; i++)
        {
            var other = Game.Current.Random.Next(list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }
}
