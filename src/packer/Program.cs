using Orvane.Packing;

// The packer turns the files of content/ into packages that the game loads. It is run by the build:
//   packer SOURCES FOLDER
// SOURCES lists the files, FOLDER gets "packages" and keeps what has been worked out already. A fault ends it with a line that
// the build shows as an error at its place.
if (args is not [var list, var folder])
{
    Console.Error.WriteLine("packer SOURCES FOLDER");
    return 2;
}

var sources = File.ReadAllLines(list).Where(line => line.Length > 0).Select(path => new Source(path)).ToArray();
var faults = new Packer(folder).Pack(sources);
foreach (var fault in faults.OrderBy(fault => fault.File, StringComparer.Ordinal).ThenBy(fault => fault.Line))
    Console.Error.WriteLine($"{Path.GetFullPath(fault.File)}({fault.Line},{fault.Column}): error C1: {fault.Reason}");
return faults.Count == 0 ? 0 : 1;
