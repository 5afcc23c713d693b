using Orvane.Server;
using SDL;

namespace Orvane.Desktop;

/// <summary>Tells the player why the game cannot start.</summary>
internal static class StartupError
{
    /// <summary>Shows a system message box, because a published game has no console. Does nothing without a display.</summary>
    /// <param name="problem">One sentence in Japanese.</param>
    /// <param name="details">The cause in English. It names the file, and stays readable where the system has no Japanese font.</param>
    public static unsafe void Show(string problem, string details)
    {
        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            return;
        SDL3.SDL_ShowSimpleMessageBox(
            SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "ミルフィオ", $"ゲームを起動できません。\n{problem}\n\n{details}", null);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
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
