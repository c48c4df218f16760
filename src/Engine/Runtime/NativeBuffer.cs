using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Runtime;

/// <summary>
/// Memory outside of the managed heap, for what is large: the heap keeps what is done with until a collection, which a quiet game hardly
/// ever has, and leaves gaps around what stays. Dispose it when its use is over; a collection ends what nobody holds any more.
/// </summary>
/// <param name="length">How many values. What they are at first is left over from others.</param>
public sealed unsafe class NativeBuffer<T>(int length) : IDisposable where T : unmanaged
{
    private T* first = (T*)NativeMemory.Alloc((nuint)length, (nuint)sizeof(T));

    ~NativeBuffer() => NativeMemory.Free(first);

    /// <summary>0 after its end, so that a late reader gets an exception and not somebody else's memory.</summary>
    public int Length { get; private set; } = length;

    /// <summary>To be used only while somebody holds the buffer.</summary>
    public Span<T> Span => new(first, Length);

    public void Dispose()
    {
        NativeMemory.Free(first);
        first = null;
        Length = 0;
        GC.SuppressFinalize(this);
    }
}
