using Orvane.Server;
using SDL;

namespace Orvane.Desktop;

/// <summary>Tells the player why the game cannot start.</summary>
internal static class StartupError
{
    /// <summary>Shows a system message box, because a published game has no console. Does nothing without a display.</summary>
    public static unsafe void Show(StartupException error)
    {
        if (!SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            return;
        // The English sentence names the file, and stays readable where the system has no Japanese font.
        var message = $"ゲームを起動できません。\n{Describe(error.Problem)}\n\n{error.Message}";
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "ミルフィオ", message, null);
        SDL3.SDL_Quit();
    }

    public static string Describe(StartupProblem problem) => problem switch
    {
        StartupProblem.DiskFull => "ディスクの空き容量が足りません。",
        StartupProblem.NoAccess => "データフォルダに書き込めません。",
        StartupProblem.InUse => "ゲームはすでに起動しています。",
        StartupProblem.InvalidKeys => "サーバーの鍵ファイルが正しくありません。",
        StartupProblem.PortInUse => "指定されたポートは、\nほかのプログラムが使用しています。",
        StartupProblem.ForeignAddress => "指定されたアドレスは、\nこのコンピューターのものではありません。",
        _ => "必要なファイルやアドレスを使えません。",
    };
}
