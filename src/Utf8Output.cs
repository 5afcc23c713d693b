using System.Runtime.CompilerServices;
using System.Text;

namespace Orvane;

/// <summary>
/// Part of every program: all of them print Japanese texts or paths, which the code pages of most Windows systems lack.
/// </summary>
internal static class Utf8Output
{
    [ModuleInitializer]
    internal static void Use() => Console.OutputEncoding = Encoding.UTF8;
}
