/*
 * Sends the quads of a mesh to the graphics card through OpenGL. The constructor sets up the
 * program, the blending and three vertex arrays with a buffer each, which share one index buffer;
 * Draw relies on that state. It cuts the mesh into parts of at most MostQuads, loads each into the
 * next buffer, and makes a call for each stretch of a run that lies within the part.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Draws a mesh with one shader, one blend mode and a call for each run. Needs an open window; main thread only.</summary>
internal sealed unsafe class GpuBatch
{
    /// <summary>Indices have 16 bits: 65,536 corners.</summary>
    private const int MostQuads = 16384;

    /// <summary>Buffers in turn, so that the card need not finish a frame before the next is written.</summary>
    private const int BufferCount = 3;

    /// <summary>
    /// The uniform holds the scale in xy and the shift in zw. Both colours are flat, so a triangle
    /// takes them from a single corner; a quad whose corners differ could show two colours.
    /// </summary>
    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 cornerUv;
        layout(location = 2) in vec4 cornerMul;
        layout(location = 3) in vec4 cornerAdd;
        uniform vec4 view;
        out vec2 uv;
        flat out vec4 mul;
        flat out vec4 add;
        void main()
        {
            uv = cornerUv;
            mul = cornerMul;
            add = cornerAdd;
            gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Works on premultiplied colour: add is weighted with the texel's alpha, so an empty texel
    /// stays empty whatever add holds.
    /// </summary>
    private const string PixelCode = """
        #version 330
        in vec2 uv;
        flat in vec4 mul;
        flat in vec4 add;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec4 color = texture(picture, uv);
            result = color * mul + color.a * add;
        }
        """;

    private readonly OpenGl gl;
    private readonly int view;
    /// <summary>
    /// arrays[i] reads from buffers[i], so the two must be picked with the same turn.
    /// </summary>
    private readonly uint[] arrays = new uint[BufferCount];
    private readonly uint[] buffers = new uint[BufferCount];
    private int turn;

    public GpuBatch(OpenGl gl)
    {
        this.gl = gl;
        uint program = Link();
        fixed (byte* name = "view\0"u8) view = gl.FindUniform(program, name);
        // Nobody else draws in the window, so that this stays as it is.
        gl.UseProgram(program);
        gl.Enable(OpenGl.Blend);
        // The source is not multiplied by its alpha again, since the shader's result is
        // premultiplied already.
        gl.BlendFunction(OpenGl.One, OpenGl.OneMinusSourceAlpha);

        fixed (uint* first = arrays) gl.GenerateArrays(BufferCount, first);
        fixed (uint* first = buffers) gl.GenerateBuffers(BufferCount, first);
        uint corners = LoadCorners();
        for (int i = 0; i < BufferCount; i++)
        {
            // A vertex array remembers the index buffer bound while it is current, and each
            // attribute remembers the vertex buffer of that moment; so these binds must come
            // before the attributes.
            gl.BindArray(arrays[i]);
            gl.BindBuffer(OpenGl.ElementBuffer, corners);
            gl.BindBuffer(OpenGl.ArrayBuffer, buffers[i]);
            // Only reserves room, for 65,536 vertices; Draw fills it from the start.
            gl.LoadBuffer(OpenGl.ArrayBuffer, MostQuads * 4 * sizeof(Vertex), null, OpenGl.StreamDraw);
            Attribute(0, 2, OpenGl.Float, 0);
            Attribute(1, 2, OpenGl.Float, 8);
            Attribute(2, 4, OpenGl.UnsignedByte, 16);
            Attribute(3, 4, OpenGl.UnsignedByte, 20);
        }
    }

    /// <summary>Calls that the last mesh took.</summary>
    public int DrawCalls { get; private set; }

    /// <param name="area">The virtual rectangle that fills the viewport.</param>
    public void Draw(QuadMesh mesh, in Box area)
    {
        DrawCalls = 0;
        // Virtual pixels, y down, become the viewport's -1 to 1, y up.
        float x = 2 / area.Width, y = -2 / area.Height;
        // With Left 0 and Width 1080, position 0 becomes -1 and 1080 becomes 1; the top edge
        // becomes 1 and the bottom edge -1.
        gl.SetUniform(view, x, y, -1 - area.Left * x, 1 - area.Top * y);

        ReadOnlySpan<Vertex> vertices = mesh.Vertices;
        ReadOnlySpan<MeshRun> runs = mesh.Runs;
        // Kept across the parts, since a run can go on in the next one.
        int run = 0;
        for (int first = 0; first < mesh.QuadCount; first += MostQuads)
        {
            int end = Math.Min(first + MostQuads, mesh.QuadCount);
            turn = (turn + 1) % BufferCount;
            ReadOnlySpan<Vertex> part = vertices[(first * 4)..(end * 4)];
            gl.BindBuffer(OpenGl.ArrayBuffer, buffers[turn]);
            fixed (Vertex* data = part) gl.UpdateBuffer(OpenGl.ArrayBuffer, 0, part.Length * sizeof(Vertex), data);
            gl.BindArray(arrays[turn]);
            while (run < runs.Length)
            {
                int runEnd = mesh.EndOfRun(run);
                // A run from quad 16000 up to 17000 takes two calls: 384 quads at the end of the
                // first part, then 616 from index 0 of the second, as indices count from the start
                // of the part.
                int from = Math.Max(runs[run].FirstQuad, first), to = Math.Min(runEnd, end);
                if (to > from)
                {
                    gl.BindTexture(OpenGl.Texture2D, (uint)runs[run].Texture);
                    gl.DrawElements(OpenGl.Triangles, (to - from) * 6, OpenGl.UnsignedShort, (from - first) * 6 * sizeof(ushort));
                    DrawCalls++;
                }
                // The rest of this run belongs to the next part, so run must not move on yet.
                if (runEnd > end) break;
                run++;
            }
        }
    }

    private uint Link()
    {
        uint program = gl.CreateProgram();
        Attach(OpenGl.VertexShader, VertexCode);
        Attach(OpenGl.FragmentShader, PixelCode);
        gl.LinkProgram(program);
        int isLinked;
        gl.GetProgram(program, OpenGl.LinkStatus, &isLinked);
        // A shader that did not compile ends here too, because the link then fails.
        return isLinked != 0 ? program : throw new InvalidOperationException("The graphics driver does not take the shader.");

        void Attach(uint kind, string code)
        {
            uint shader = gl.CreateShader(kind);
            byte[] letters = System.Text.Encoding.ASCII.GetBytes(code);
            int length = letters.Length;
            // The length is passed along, so the text needs no closing zero.
            fixed (byte* first = letters) gl.SetShaderCode(shader, 1, &first, &length);
            gl.CompileShader(shader);
            gl.AttachShader(program, shader);
        }
    }

    /// <summary>Two triangles a quad, the same for all buffers.</summary>
    private uint LoadCorners()
    {
        ushort[] indices = new ushort[MostQuads * 6];
        // The last corner is 16383 * 4 + 3 = 65535, the highest number a ushort holds; a larger
        // MostQuads would not fit.
        for (int quad = 0, i = 0; quad < MostQuads; quad++)
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) indices[i++] = (ushort)(quad * 4 + corner);
        uint buffer;
        gl.GenerateBuffers(1, &buffer);
        // Loaded as something else, since indices belong to the array that is bound, and none is.
        gl.BindBuffer(OpenGl.ArrayBuffer, buffer);
        fixed (ushort* first = indices) gl.LoadBuffer(OpenGl.ArrayBuffer, indices.Length * sizeof(ushort), first, OpenGl.StaticDraw);
        return buffer;
    }

    private void Attribute(uint index, int count, uint type, int offset)
    {
        // The 1 asks for normalised values: a colour byte of 255 reaches the shader as 1.0, while
        // floats arrive unchanged.
        gl.SetAttribute(index, count, type, 1, sizeof(Vertex), offset);
        gl.EnableAttribute(index);
    }
}
