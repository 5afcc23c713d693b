/*
 * Checks that short text stays whole and long text gets a line break between phrases.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class PhraseWrapperTests
{
    [Theory]
    [InlineData("体力が2倍に育つ。", "体力が2倍に育つ。")]
    [InlineData("体当たりが1.8倍になり、敵を大きく押しもどす。", "体当たりが1.8倍になり、敵を\n大きく押しもどす。")]
    public void Lines_break_between_phrases(string text, string wrapped) => Assert.Equal(wrapped, PhraseWrapper.Wrap(text, lineLength: 16));
}
