/*
 * Selects the coin amount: Friend uses UnFollow while followable is true, otherwise Follow.
 */
namespace Orvane;

public enum HelpCoinType
{
    Follow = 0,
    UnFollow = 1,
}
