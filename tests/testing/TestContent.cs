using System.Text;
using Orvane.Engine;

namespace Orvane.Tests;

/// <summary>Builds an in-memory package from text written in a test.</summary>
public static class TestContent
{
    public static Package Of(params (string Path, string Text)[] files) =>
        new(files.Select(file => KeyValuePair.Create(file.Path, Encoding.UTF8.GetBytes(file.Text))));
}
