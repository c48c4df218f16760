/*
 * Binds the OpenGL functions that drawing calls to raw function pointers. Creating an instance
 * runs the field initializers, which send the entry point names through Find to SDL, so a context
 * has to be current by then. Callers then use the fields like methods, with no marshalling: memory
 * behind a pointer argument must stay pinned during the call, and objects are plain numbers that
 * the caller keeps.
 */
using SDL;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>What drawing needs of OpenGL 3.3, as the driver of an open window offers it. Main thread only.</summary>
internal sealed unsafe class OpenGl
{
    /// <summary>
    /// The values are fixed by the OpenGL standard. They are uint, so those that go into an int
    /// parameter, such as Rgba8 in LoadTexture or Linear in SetTexture, need a cast.
    /// </summary>
    public const uint
        Triangles = 4, One = 1, OneMinusSourceAlpha = 0x303, Blend = 0xBE2, ColorBuffer = 0x4000,
        UnsignedByte = 0x1401, UnsignedShort = 0x1403, Float = 0x1406, Rgba = 0x1908, Rgba8 = 0x8058, Bgra = 0x80E1,
        Texture2D = 0xDE1, MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803, Linear = 0x2601, ClampToEdge = 0x812F,
        ArrayBuffer = 0x8892, ElementBuffer = 0x8893, StreamDraw = 0x88E0, StaticDraw = 0x88E4,
        FragmentShader = 0x8B30, VertexShader = 0x8B31, LinkStatus = 0x8B82,
        Renderer = 0x1F01, Version = 0x1F02;

    public readonly delegate* unmanaged<uint, nint> GetString = (delegate* unmanaged<uint, nint>)Find("glGetString"u8);
    public readonly delegate* unmanaged<uint, void> Enable = (delegate* unmanaged<uint, void>)Find("glEnable"u8);
    public readonly delegate* unmanaged<uint, uint, void> BlendFunction = (delegate* unmanaged<uint, uint, void>)Find("glBlendFunc"u8);
    public readonly delegate* unmanaged<int, int, int, int, void> Viewport = (delegate* unmanaged<int, int, int, int, void>)Find("glViewport"u8);
    public readonly delegate* unmanaged<float, float, float, float, void> ClearColor = (delegate* unmanaged<float, float, float, float, void>)Find("glClearColor"u8);
    public readonly delegate* unmanaged<uint, void> Clear = (delegate* unmanaged<uint, void>)Find("glClear"u8);
    /// <summary>
    /// Rows arrive from the bottom up. With Rgba and UnsignedByte the target needs width x height x
    /// 4 bytes.
    /// </summary>
    public readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels =
        (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)Find("glReadPixels"u8);

    public readonly delegate* unmanaged<int, uint*, void> GenerateTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures"u8);
    public readonly delegate* unmanaged<int, uint*, void> DeleteTextures = (delegate* unmanaged<int, uint*, void>)Find("glDeleteTextures"u8);
    public readonly delegate* unmanaged<uint, uint, void> BindTexture = (delegate* unmanaged<uint, uint, void>)Find("glBindTexture"u8);
    /// <summary>
    /// MinFilter has to be set for a texture without mipmaps, because its default expects them and
    /// the texture would count as incomplete.
    /// </summary>
    public readonly delegate* unmanaged<uint, uint, int, void> SetTexture = (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri"u8);
    /// <summary>
    /// A null pointer reserves storage without filling it. UpdateTexture has the very same C# type
    /// but takes x and y where this takes the internal format and width, so the compiler does not
    /// notice a mix-up.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> LoadTexture =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage2D"u8);
    public readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> UpdateTexture =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexSubImage2D"u8);

    /// <summary>
    /// The core profile draws only with an array bound. It remembers the ElementBuffer binding and
    /// the attributes set while it is bound.
    /// </summary>
    public readonly delegate* unmanaged<int, uint*, void> GenerateArrays = (delegate* unmanaged<int, uint*, void>)Find("glGenVertexArrays"u8);
    public readonly delegate* unmanaged<uint, void> BindArray = (delegate* unmanaged<uint, void>)Find("glBindVertexArray"u8);
    public readonly delegate* unmanaged<int, uint*, void> GenerateBuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenBuffers"u8);
    public readonly delegate* unmanaged<uint, uint, void> BindBuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindBuffer"u8);
    /// <summary>
    /// Replaces the buffer's whole storage, while UpdateBuffer writes only within the size given
    /// here; both count in bytes.
    /// </summary>
    public readonly delegate* unmanaged<uint, nint, void*, uint, void> LoadBuffer = (delegate* unmanaged<uint, nint, void*, uint, void>)Find("glBufferData"u8);
    public readonly delegate* unmanaged<uint, nint, nint, void*, void> UpdateBuffer = (delegate* unmanaged<uint, nint, nint, void*, void>)Find("glBufferSubData"u8);
    /// <summary>
    /// Reads from the buffer bound to ArrayBuffer at the time of this call. The last argument is a
    /// byte offset into it, and a byte of 1 before the stride maps integers to 0 to 1.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, uint, byte, int, nint, void> SetAttribute =
        (delegate* unmanaged<uint, int, uint, byte, int, nint, void>)Find("glVertexAttribPointer"u8);
    public readonly delegate* unmanaged<uint, void> EnableAttribute = (delegate* unmanaged<uint, void>)Find("glEnableVertexAttribArray"u8);
    /// <summary>
    /// The last argument is a byte offset into the bound ElementBuffer: with UnsignedShort, index 6
    /// lies at 12.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, uint, nint, void> DrawElements = (delegate* unmanaged<uint, int, uint, nint, void>)Find("glDrawElements"u8);

    public readonly delegate* unmanaged<uint, uint> CreateShader = (delegate* unmanaged<uint, uint>)Find("glCreateShader"u8);
    public readonly delegate* unmanaged<uint, int, byte**, int*, void> SetShaderCode = (delegate* unmanaged<uint, int, byte**, int*, void>)Find("glShaderSource"u8);
    public readonly delegate* unmanaged<uint, void> CompileShader = (delegate* unmanaged<uint, void>)Find("glCompileShader"u8);
    public readonly delegate* unmanaged<uint> CreateProgram = (delegate* unmanaged<uint>)Find("glCreateProgram"u8);
    public readonly delegate* unmanaged<uint, uint, void> AttachShader = (delegate* unmanaged<uint, uint, void>)Find("glAttachShader"u8);
    public readonly delegate* unmanaged<uint, void> LinkProgram = (delegate* unmanaged<uint, void>)Find("glLinkProgram"u8);
    /// <summary>
    /// A shader that did not compile also makes linking fail, so LinkStatus tells of both.
    /// </summary>
    public readonly delegate* unmanaged<uint, uint, int*, void> GetProgram = (delegate* unmanaged<uint, uint, int*, void>)Find("glGetProgramiv"u8);
    public readonly delegate* unmanaged<uint, void> UseProgram = (delegate* unmanaged<uint, void>)Find("glUseProgram"u8);
    /// <summary>
    /// Needs a linked program and a zero-terminated name. It gives -1 for a uniform the program
    /// does not use, which SetUniform ignores.
    /// </summary>
    public readonly delegate* unmanaged<uint, byte*, int> FindUniform = (delegate* unmanaged<uint, byte*, int>)Find("glGetUniformLocation"u8);
    public readonly delegate* unmanaged<int, float, float, float, float, void> SetUniform = (delegate* unmanaged<int, float, float, float, float, void>)Find("glUniform4f"u8);

    /// <summary>
    /// Static because field initializers cannot call instance methods.
    /// </summary>
    private static nint Find(ReadOnlySpan<byte> function) => SDL3.SDL_GL_GetProcAddress(function);
}
