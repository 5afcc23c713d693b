namespace Orvane.Tests;

public sealed class LocationTests
{
    [Theory]
    [InlineData(LocationStatus.Running, true)]
    [InlineData(LocationStatus.Failed, false)]
    [InlineData(LocationStatus.Initializing, false)]
    public void A_search_answers_every_caller_and_stops_the_service(LocationStatus status, bool isFound)
    {
        using var test = TestGame.Empty();
        test.Device.Location.StatusWhenStarted = status;
        List<bool> answers = [];
        Location.Instance.Search(answers.Add);
        Location.Instance.Search(answers.Add);
        test.Step(21 * 60);
        Assert.Equal([isFound, isFound], answers);
        Assert.False(test.Device.Location.IsStarted);
        Assert.Equal(isFound ? 35.68f : 0, Location.Instance.Latitude);
    }
}
