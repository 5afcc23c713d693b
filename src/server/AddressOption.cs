using System.CommandLine;

namespace Orvane.Server;

/// <summary>A command-line option whose value is an absolute http address.</summary>
public sealed class AddressOption : Option<Uri?>
{
    public AddressOption(string name, string description)
        : base(name)
    {
        Description = description;
        HelpName = "http://HOST:PORT";
        CustomParser = result =>
        {
            if (Uri.TryCreate(result.Tokens[0].Value, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp)
                return address;
            result.AddError($"{name} expects an address such as http://192.168.1.20:5100.");
            return null;
        };
    }
}
