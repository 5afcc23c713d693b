namespace Orvane.Desktop;

/// <summary>What draws a window's frames.</summary>
internal enum Renderer
{
    Memory,
    OpenGL,
}
