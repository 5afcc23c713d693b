/*
 * Grades size in five steps, numbered upwards from the smallest.
 */
namespace Orvane;

public enum SizeType
{
    XSmall = 0,
    Small = 1,
    Middle = 2,
    Large = 3,
    XLarge = 4,
}
