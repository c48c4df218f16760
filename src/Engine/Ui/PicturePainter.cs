using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Ui;

/// <summary>Puts one picture into boxes of a rectangle, whole, in slices, repeated, or swept like the hand of a clock.</summary>
internal readonly ref struct PicturePainter(DrawList list, Matrix3x2 place, int picture, Ink ink)
{
    /// <summary>Height of the strips that make up the slanted edge of a swept picture, in pixels.</summary>
    private const float Strip = 2;

    private readonly Matrix3x2 place = place;

    public void Add(in Box frame, in Box uv) =>
        list.Add(picture, place, frame.Left, frame.Top, frame.Right, frame.Bottom, ink, uv.Left, uv.Top, uv.Right, uv.Bottom);

    /// <summary>Borders at a fixed scale, edges and middle stretched. Where there is no room, the borders shrink together.</summary>
    public void Sliced(in Box frame, Sprite sprite, float scale)
    {
        Box border = sprite.Slice ?? new Box(sprite.Width / 3, sprite.Height / 3, sprite.Width / 3, sprite.Height / 3);
        float kx = scale * MathF.Min(1, frame.Width / MathF.Max((border.Left + border.Right) * scale, 0.001f));
        float ky = scale * MathF.Min(1, frame.Height / MathF.Max((border.Top + border.Bottom) * scale, 0.001f));
        Span<float> x = [frame.Left, frame.Left + border.Left * kx, frame.Right - border.Right * kx, frame.Right];
        Span<float> y = [frame.Top, frame.Top + border.Top * ky, frame.Bottom - border.Bottom * ky, frame.Bottom];
        Span<float> u = [0, border.Left / sprite.Width, 1 - border.Right / sprite.Width, 1];
        Span<float> v = [0, border.Top / sprite.Height, 1 - border.Bottom / sprite.Height, 1];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                if (x[column + 1] - x[column] < 0.01f || y[row + 1] - y[row] < 0.01f) continue;
                Add(new Box(x[column], y[row], x[column + 1], y[row + 1]), new Box(u[column], v[row], u[column + 1], v[row + 1]));
            }
    }

    /// <summary>The picture with parts beyond its own edges coming from its repetition.</summary>
    public void Repeated(in Box frame, in Box uv)
    {
        if (picture == 0 || uv is { Left: >= 0, Top: >= 0, Right: <= 1, Bottom: <= 1 })
        {
            Add(frame, uv);
            return;
        }
        if (uv.Width <= 0 || uv.Height <= 0) return;
        float perU = frame.Width / uv.Width, perV = frame.Height / uv.Height;
        for (float row = MathF.Floor(uv.Top); row < uv.Bottom - 1e-4f; row++)
            for (float column = MathF.Floor(uv.Left); column < uv.Right - 1e-4f; column++)
            {
                float u0 = MathF.Max(uv.Left, column), u1 = MathF.Min(uv.Right, column + 1);
                float v0 = MathF.Max(uv.Top, row), v1 = MathF.Min(uv.Bottom, row + 1);
                Add(new Box(frame.Left + (u0 - uv.Left) * perU, frame.Top + (v0 - uv.Top) * perV,
                        frame.Left + (u1 - uv.Left) * perU, frame.Top + (v1 - uv.Top) * perV),
                    new Box(u0 - column, v0 - row, u1 - column, v1 - row));
            }
    }

    /// <summary>A share of the picture, uncovered from the top round about the middle.</summary>
    public void Swept(in Box frame, in Box uv, float amount, bool clockwise)
    {
        // Quarters in the order in which the hand passes them; each is either whole, partly swept or still covered.
        float halfWidth = frame.Width / 2, halfHeight = frame.Height / 2;
        for (int quarter = 0; quarter < 4; quarter++)
        {
            float share = Math.Clamp(amount * 4 - quarter, 0, 1);
            if (share <= 0) return;
            bool right = quarter < 2 == clockwise, top = quarter is 0 or 3;
            // Angle from the quarter's first edge; odd quarters start at the horizontal one.
            float slope = share >= 1 ? float.PositiveInfinity : MathF.Tan(share * MathF.PI / 2);
            bool fromVertical = quarter is 0 or 2;
            int strips = share >= 1 ? 1 : Math.Max(1, (int)MathF.Ceiling(halfHeight / Strip));
            for (int i = 0; i < strips; i++)
            {
                // Distances from the middle, as shares of the half sizes.
                float near = (float)i / strips, far = (i + 1f) / strips, at = (near + far) / 2 * halfHeight;
                float edge = Math.Clamp((fromVertical ? at * slope : at / MathF.Max(slope, 1e-6f)) / halfWidth, 0, 1);
                (float from, float to) = share >= 1 ? (0f, 1f) : fromVertical ? (0f, edge) : (edge, 1f);
                if (to - from < 1e-4f) continue;
                AddShare(frame, uv, right ? 0.5f + from / 2 : 0.5f - to / 2, top ? 0.5f - far / 2 : 0.5f + near / 2,
                    right ? 0.5f + to / 2 : 0.5f - from / 2, top ? 0.5f - near / 2 : 0.5f + far / 2);
            }
        }
    }

    private void AddShare(in Box frame, in Box uv, float left, float top, float right, float bottom) => Add(
        new Box(frame.Left + frame.Width * left, frame.Top + frame.Height * top, frame.Left + frame.Width * right, frame.Top + frame.Height * bottom),
        new Box(uv.Left + uv.Width * left, uv.Top + uv.Height * top, uv.Left + uv.Width * right, uv.Top + uv.Height * bottom));
}
