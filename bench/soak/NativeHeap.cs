using System.Runtime.InteropServices;

namespace Orvane.Bench;

/// <summary>
/// The memory that native code has allocated and not freed: pixels, glyph caches and the server's database. Unlike the size of the
/// process, it does not grow with the gaps that freed pictures leave.
/// </summary>
internal static class NativeHeap
{
    private static readonly ReadStatistics? Read =
        NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "mallinfo2", out var address)
            ? Marshal.GetDelegateForFunctionPointer<ReadStatistics>(address)
            : null;

    private delegate Statistics ReadStatistics();

    /// <summary>NaN on systems without the GNU C library.</summary>
    public static double Bytes => Read?.Invoke() is { } heap ? heap.Mapped + heap.InUse : double.NaN;

    [StructLayout(LayoutKind.Explicit, Size = 80)]
    private readonly struct Statistics
    {
        [FieldOffset(32)]
        public readonly long Mapped;

        [FieldOffset(56)]
        public readonly long InUse;
    }
}
