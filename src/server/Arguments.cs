namespace Orvane.Server;

/// <summary>Command-line options of the standalone server.</summary>
internal sealed record Arguments
{
    private const string Help = """
        --data FOLDER       keep players and keys there
        --port N            listen on this port of this machine (else on a free one)
        --listen ADDRESS    be open to other machines, which reach this one at http://NAME:PORT
        --developer         answer the paths that grant things for nothing
        --log               print a line for each request
        """;

    public string Data { get; private init; } = "data";
    public Uri Address { get; private init; } = new("http://127.0.0.1:0");
    public bool IsForDevelopers { get; private init; }
    public bool Logs { get; private init; }

    public static bool TryRead(string[] args, out Arguments arguments)
    {
        arguments = new Arguments();
        for (var i = 0; i < args.Length; i++)
        {
            var value = i + 1 < args.Length ? args[i + 1] : "";
            switch (args[i])
            {
                case "--log":
                    arguments = arguments with { Logs = true };
                    continue;
                case "--developer":
                    arguments = arguments with { IsForDevelopers = true };
                    continue;
                case "--data" when value.Length > 0:
                    arguments = arguments with { Data = value };
                    break;
                case "--port" when ushort.TryParse(value, out var port):
                    arguments = arguments with { Address = new Uri($"http://127.0.0.1:{port}") };
                    break;
                case "--listen" when Uri.TryCreate(value, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp:
                    arguments = arguments with { Address = address };
                    break;
                default:
                    Console.Error.WriteLine($"Not understood: {args[i]} {value}\n{Help}");
                    return false;
            }
            i++;
        }
        return true;
    }
}
