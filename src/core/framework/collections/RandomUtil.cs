namespace Orvane;

public static class RandomUtil
{
    /// <summary>
    /// Swaps each element with a random one, consuming one random number per element. The result is not uniform, but seeded games
    /// depend on this exact sequence of draws.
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
