/*
 * Shows four rows of helmets with components that pose, hide or move them. Build makes each row
 * with Row and each helmet with Thing. Repeat adds an Again beside a tool, which executes that
 * tool every two seconds. The random poses of the first row are not repeated.
 */
using HammerHatch.Assets;
using HammerHatch.DevTools;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>What artists can put on things, so that these move by themselves. Each begins anew every two seconds.</summary>
internal sealed class ArtToolsPage : IGalleryPage
{
    private const float Left = 24, Step = 300;

    public string Name => "art-tools";

    public void Build(SceneObject room, GameContent content)
    {
        room.Area("ground", 0, 0, 1080, GalleryHall.RoomHeight, ToolColors.Ground);
        Curve soft = Curve.EaseInOut(0, 0, 1, 1);

        SceneObject row = Row("A pose of its own for each", 0);
        // Seven things, 140 apart, stand at x 100 to 940.
        for (int i = 0; i < 7; i++)
            Thing(row, 100 + i * 140).Add(new RandomTransform
            {
                NeedRo = true, Rotate_RandomMin = new(0, 0, -40), Rotate_RandomMax = new(0, 0, 40),
                NeedSca = true, Scale_RandomMin = new(0.6f), Scale_RandomMax = new(1.3f),
            });

        row = Row("Away for a second", 1);
        // The tool sits on the row and only points at the thing, so the Again that Repeat puts
        // beside it stays outside the object that is switched.
        Repeat(row.Add(new DelayActive { target = Thing(row, 540), delay = 1 }));

        row = Row("Onto a target", 2);
        SceneObject goal = Thing(row, 940);
        goal.Get<Engine.Ui.Image>()!.Color = ToolColors.Focus;
        // Delay and movement take 1.4 seconds, and 1.6 in the row below, so both end before Again
        // starts them anew after 2.
        Repeat(Thing(row, 100).Add(new LinearMovementToTarget { target = goal, delay = 0.4f, duration = 1, curve = soft }));

        row = Row("Along a way", 3);
        SceneObject walker = Thing(row, 100);
        // The points of the path are offsets from this place. The last, 840 further right, ends at
        // x = 940, the column of the goal in the row above.
        Vector3 start = walker.Transform.LocalPosition;
        Repeat(walker.Add(new PathMovementToTarget
        {
            path = [start + new Vector3(280, 70, 0), start + new Vector3(560, -70, 0), start + new Vector3(840, 0, 0)], delay = 0.4f, duration = 1.2f, curve = soft,
        }));

        SceneObject Row(string text, int index)
        {
            // Row 2 has its heading at y 624 and its box from 668 to 900, so the next heading, at
            // 924, stays clear of it.
            room.ToolGroup(text, Left, 24 + index * Step);
            return room.Box("row", Left, 68 + index * Step, 1032, Step - 68);
        }
    }

    private static SceneObject Thing(SceneObject row, float x) => row.Icon("thing", "icon_battle_gear_helmet_0001", x, 116, 120).Object;

    private static void Repeat(DelayableToolBase tool) => tool.Object.Add(new Again { Tool = tool });

    private sealed class Again : Component, IFrameUpdate
    {
        private const float Seconds = 2;

        /// <summary>
        /// Starts at zero, so the first frame executes the tool at once.
        /// </summary>
        private float left;

        public required DelayableToolBase Tool { get; init; }

        public void FrameUpdate()
        {
            // Unscaled time keeps the rhythm even if the game's time is slowed or stopped.
            left -= Time.UnscaledDelta;
            if (left > 0) return;
            left = Seconds;
            Tool.Execute();
        }
    }
}
