/*
 * Numbers the five elements from 1, leaving 0 for None.
 */
namespace Orvane;

public enum ElementType
{
    None = 0,
    Fire = 1,
    Water = 2,
    Plant = 3,
    Light = 4,
    Dark = 5,
}
