using System.Numerics;
using HammerHatch.Engine.Drawing;
using Raylib_cs;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Draws a mesh with one shader, one blend mode and a call for each run. Needs an open window; main thread only.</summary>
internal sealed unsafe class GpuBatch
{
    /// <summary>Indices have 16 bits: 65,536 corners.</summary>
    private const int MostQuads = 16384;

    /// <summary>Buffers in turn, so that the card need not finish a frame before the next is written.</summary>
    private const int BufferCount = 3;

    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 cornerUv;
        layout(location = 2) in vec4 cornerMul;
        layout(location = 3) in vec4 cornerAdd;
        uniform mat4 projection;
        out vec2 uv;
        flat out vec4 mul;
        flat out vec4 add;
        void main()
        {
            uv = cornerUv;
            mul = cornerMul;
            add = cornerAdd;
            gl_Position = projection * vec4(position, 0.0, 1.0);
        }
        """ + "\0";

    private const string PixelCode = """
        #version 330
        in vec2 uv;
        flat in vec4 mul;
        flat in vec4 add;
        uniform sampler2D texture0;
        out vec4 result;
        void main()
        {
            vec4 color = texture(texture0, uv);
            result = color * mul + color.a * add;
        }
        """ + "\0";

    private readonly uint shader;
    private readonly int projection;
    private readonly uint[] arrays = new uint[BufferCount];
    private readonly uint[] buffers = new uint[BufferCount];
    private readonly uint indexBuffer;
    private int turn;

    public GpuBatch()
    {
        fixed (byte* vertexCode = System.Text.Encoding.ASCII.GetBytes(VertexCode), pixelCode = System.Text.Encoding.ASCII.GetBytes(PixelCode))
            shader = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)pixelCode);
        fixed (byte* name = "projection\0"u8) projection = Rlgl.GetLocationUniform(shader, (sbyte*)name);

        ushort[] indices = new ushort[MostQuads * 6];
        for (int quad = 0, i = 0; quad < MostQuads; quad++)
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) indices[i++] = (ushort)(quad * 4 + corner);

        for (int i = 0; i < BufferCount; i++)
        {
            arrays[i] = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(arrays[i]);
            buffers[i] = Rlgl.LoadVertexBuffer(null, MostQuads * 4 * sizeof(Vertex), true);
            Attribute(0, 2, Rlgl.FLOAT, false, 0);
            Attribute(1, 2, Rlgl.FLOAT, false, 8);
            Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
            Attribute(3, 4, Rlgl.UNSIGNED_BYTE, true, 20);
            if (i > 0) Rlgl.EnableVertexBufferElement(indexBuffer);
            else
                fixed (ushort* first = indices) indexBuffer = Rlgl.LoadVertexBufferElement(first, indices.Length * 2, false);
            Rlgl.DisableVertexArray();
        }

        static void Attribute(uint index, int count, int type, bool normalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, count, type, normalized, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    /// <summary>Calls that the last mesh took.</summary>
    public int DrawCalls { get; private set; }

    /// <param name="area">The virtual rectangle that fills the viewport.</param>
    public void Draw(QuadMesh mesh, in Box area)
    {
        DrawCalls = 0;
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling(); // mirrored pictures turn the other way round
        Rlgl.EnableShader(shader);
        Rlgl.SetUniformMatrix(projection, Projection(area));
        Rlgl.ActiveTextureSlot(0);

        ReadOnlySpan<Vertex> vertices = mesh.Vertices;
        ReadOnlySpan<MeshRun> runs = mesh.Runs;
        int run = 0;
        for (int first = 0; first < mesh.QuadCount; first += MostQuads)
        {
            int end = Math.Min(first + MostQuads, mesh.QuadCount);
            turn = (turn + 1) % BufferCount;
            ReadOnlySpan<Vertex> part = vertices[(first * 4)..(end * 4)];
            fixed (Vertex* data = part) Rlgl.UpdateVertexBuffer(buffers[turn], data, part.Length * sizeof(Vertex), 0);
            Rlgl.EnableVertexArray(arrays[turn]);
            while (run < runs.Length)
            {
                int runEnd = mesh.EndOfRun(run);
                int from = Math.Max(runs[run].FirstQuad, first), to = Math.Min(runEnd, end);
                if (to > from)
                {
                    Rlgl.EnableTexture((uint)runs[run].Texture);
                    Rlgl.DrawVertexArrayElements((from - first) * 6, (to - from) * 6, null);
                    DrawCalls++;
                }
                if (runEnd > end) break;
                run++;
            }
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
    }

    /// <summary>Virtual pixels, y down, to the viewport; laid out as the graphics library reads it.</summary>
    private static Matrix4x4 Projection(in Box area)
    {
        float x = 2 / area.Width, y = -2 / area.Height;
        return new Matrix4x4(x, 0, 0, -1 - area.Left * x, 0, y, 0, 1 - area.Top * y, 0, 0, -1, 0, 0, 0, 0, 1);
    }
}
