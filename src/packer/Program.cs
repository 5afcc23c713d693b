using System.Text;
using Orvane.Packing;

// Turns the files of content/ into the packages that the game loads. The build runs it as
//   packer SOURCES FOLDER
// SOURCES is a file that lists the source files. FOLDER receives the packages. Content errors are printed in MSBuild's format,
// so the build shows them with file and line. Rendered pictures and sounds are cached per user, for all checkouts.
if (args is not [var list, var folder])
{
    Console.Error.WriteLine("packer SOURCES FOLDER");
    return 2;
}

// Errors quote Japanese texts, which the code pages of most Windows systems lack.
Console.OutputEncoding = Encoding.UTF8;
var sources = File.ReadAllLines(list).Where(line => line.Length > 0).Select(path => new Source(path)).ToArray();
var userData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
var cache = new BuildCache(Path.Combine(userData.Length > 0 ? userData : folder, "milfio-build-cache"));
var faults = new Packer(folder, cache).Pack(sources);
cache.Prune();
if (cache.Problem is { } problem)
    Console.WriteLine($"Rendered pictures and sounds can't be cached, so the next build renders them again. {problem}");
foreach (var fault in faults.OrderBy(fault => fault.File, StringComparer.Ordinal).ThenBy(fault => fault.Line))
    Console.Error.WriteLine($"{Path.GetFullPath(fault.File)}({fault.Line},{fault.Column}): error C1: {fault.Reason}");
return faults.Count == 0 ? 0 : 1;
