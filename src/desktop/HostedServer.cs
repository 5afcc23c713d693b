using Orvane.Nets;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>Gives the game direct access to the server in its own process.</summary>
/// <param name="start">Returns the running server, starting it if necessary.</param>
internal sealed class HostedServer(Func<GameServer> start) : IHostedServer
{
    private bool _isRepairReported;

    public HostedServerStatus Open(string clientId, bool isStartingOver)
    {
        try
        {
            var server = start();
            var owner = server.FindOwner(clientId, isStartingOver);
            var wasRepaired = server.WasRepaired && !_isRepairReported;
            _isRepairReported = true;
            return new HostedServerStatus
            {
                Account = owner is null ? null : (owner.ClientId, owner.Secret),
                HasMoved = owner is null && server.HasMoved(clientId),
                WasRepaired = wasRepaired,
            };
        }
        catch (StartupException error)
        {
            Console.Error.WriteLine(error.Message);
            return new HostedServerStatus { Problem = "ゲームを開始できません。\n" + StartupError.Describe(error.Problem) };
        }
    }
}
