using System.Numerics;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// Keeps what the player did in its order and hands it out by frames. A frame tells where the pointer is, then of one press, one release,
/// one key and some letters. Whatever came in another order waits for the next one: so no click is lost, however short it was, two
/// clicks are two, and a letter reaches the field that had the keys when it was typed.
/// </summary>
internal sealed class InputQueue
{
    /// <summary>A program that clicks thousands of times a second would else hold up the picture.</summary>
    private const int MostWaitingPresses = 30;

    private readonly Queue<Deed> waiting = [];
    private Vector2 pointer = InputFrame.None.Pointer;
    private bool hasMouse = true, isHeld, isPressIgnored;
    private int waitingPresses, waitingKeys;
    private float wheel;
    private string? composing;

    /// <summary>Whether nothing waits for another frame.</summary>
    public bool IsEmpty => waiting.Count == 0;

    /// <summary>Parts of a frame, in the order in which the game hears of them.</summary>
    private enum Part { Pointer, Press, Release, Key, Letters }

    /// <param name="place">In virtual pixels, y up.</param>
    /// <param name="isMouse">Whether it can be somewhere without touching anything.</param>
    public void Move(Vector2 place, bool isMouse) => waiting.Enqueue(new Deed(Part.Pointer, place, isMouse));

    public void Press()
    {
        isPressIgnored = waitingPresses == MostWaitingPresses;
        if (isPressIgnored) return;
        waitingPresses++;
        waiting.Enqueue(new Deed(Part.Press));
    }

    public void Release()
    {
        if (!isPressIgnored) waiting.Enqueue(new Deed(Part.Release));
    }

    public void Turn(float steps) => wheel += steps;

    /// <summary>A key went down. While an input method composes, keys are meant for it, though some systems tell them all the same.</summary>
    /// <param name="isRepeat">It is held down. Only one such key waits, or the caret would run on after it was let go.</param>
    public void Key(InputKeys key, bool isRepeat = false)
    {
        if (composing != null || isRepeat && waitingKeys > 0) return;
        waitingKeys++;
        waiting.Enqueue(new Deed(Part.Key, Key: key));
    }

    public void Type(string letters) => waiting.Enqueue(new Deed(Part.Letters, Letters: letters));

    /// <summary>An input method shows what it works on; nothing once it is done.</summary>
    public void Compose(string letters) => composing = letters.Length == 0 ? null : letters;

    /// <summary>What the next frame is told.</summary>
    public InputFrame Take()
    {
        bool isPressed = false, isReleased = false;
        InputKeys keys = InputKeys.None;
        string letters = "";
        Part last = Part.Pointer;
        while (waiting.TryPeek(out Deed deed) && (deed.Part > last || deed.Part == last && last is Part.Pointer or Part.Letters))
        {
            waiting.Dequeue();
            last = deed.Part;
            switch (last)
            {
                case Part.Pointer: (pointer, hasMouse) = (deed.Place, deed.IsMouse); break;
                case Part.Press:
                    isPressed = isHeld = true;
                    waitingPresses--;
                    break;
                case Part.Release: (isReleased, isHeld) = (true, false); break;
                case Part.Key:
                    keys = deed.Key;
                    waitingKeys--;
                    break;
                default: letters += deed.Letters; break;
            }
        }
        var frame = new InputFrame(pointer, isPressed, isHeld, isReleased, wheel, keys, letters, hasMouse, composing);
        wheel = 0;
        return frame;
    }

    private readonly record struct Deed(Part Part, Vector2 Place = default, bool IsMouse = true, InputKeys Key = InputKeys.None, string Letters = "");
}
