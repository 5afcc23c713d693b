namespace Orvane.Desktop;

/// <summary>
/// Makes a static method a tour step. Its first parameter is the <see cref="Tour"/>, or the current <see cref="TourPlayer"/>, whose
/// game is then started and current. The other parameters are read from the rest of the line. A step that takes time returns
/// <c>IEnumerable&lt;int&gt;</c> and yields once per frame.
/// </summary>
/// <param name="words">The words that the line starts with. The longest match wins.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class StepAttribute(string words) : Attribute
{
    public string[] Words { get; } = words.Split(' ');

    /// <summary>Whether the screen is first given time to become idle, unless the tour has just timed the moment with <c>run</c>.</summary>
    public bool Settles { get; init; }
}
