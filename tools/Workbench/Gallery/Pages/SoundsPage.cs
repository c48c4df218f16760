/*
 * Makes one button per address of the sound library, in ordinal order. A tap loads the clip and
 * plays it through the engine's mixer. Each button remembers its own source, so starting one sound
 * does not stop another.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Content;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>A button for every sound and piece of music; a second tap stops it.</summary>
internal sealed class SoundsPage : IGalleryPage
{
    public string Name => "sounds";

    public void Build(SceneObject room, GameContent content)
    {
        SceneObject list = room.ScrollGrid("sounds", 20, 0, 1040, GalleryHall.RoomHeight, 2, 510, 12, default);
        list.Get<Engine.Ui.GridLayout>()!.CellSize = new System.Numerics.Vector2(510, 84);
        foreach (string address in new SoundLibrary(ContentFolder.Find().Root).Addresses.Order(StringComparer.Ordinal))
        {
            // Declared inside the loop so that each button's PlayAsync captures a variable of its
            // own.
            AudioSource? source = null;
            ButtonLook look = address.StartsWith("bgm_", StringComparison.Ordinal) ? ButtonLook.Primary : ButtonLook.Secondary;
            list.Button(address, look, Words.Plain(address), 0, 0, 510, 84, () => PlayAsync().Forget(), 28);

            async Task PlayAsync()
            {
                // A sound that has ended by itself fails this test, so the next tap plays it
                // again.
                if (source is { IsPlaying: true })
                {
                    source.Stop();
                    return;
                }
                if (await Catalog.Load<AudioClip>(address).WaitAsync() is not { } clip) return;
                source = new AudioSource(EngineRuntime.Current.Mixer) { Clip = clip };
                source.Play();
            }
        }
    }
}
