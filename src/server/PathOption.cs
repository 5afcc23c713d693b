using System.CommandLine;

namespace Orvane.Server;

/// <summary>A command-line option whose value is the path of a file or folder that need not exist.</summary>
public sealed class PathOption : Option<string>
{
    public PathOption(string name)
        : base(name)
    {
        // A script passes an empty path if its variable is not set.
        Validators.Add(result =>
        {
            if (result.Tokens.Any(token => string.IsNullOrWhiteSpace(token.Value)))
                result.AddError($"{name} expects a path, but got an empty one.");
        });
    }
}
