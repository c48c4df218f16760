/*
 * Shows battle effects in a grid, each filmed by a camera of its own into a picture that its cell
 * displays. Build picks the effects that are not for the canvas and that the page's filter
 * accepts, and gives each an EffectStage, which creates the world and restarts the effect. Tunes
 * and weather are chosen by prefix; the effects page takes what neither of them has, so a new kind
 * appears there without further work.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Effects of the battle world; those that end begin anew again and again.</summary>
/// <param name="worldHeight">World units that a cell shows.</param>
internal abstract class EffectsPage(string name, int columns, float worldHeight, Func<string, bool> belongs) : IGalleryPage
{
    public string Name => name;

    public void Build(SceneObject room, GameContent content)
    {
        EffectTemplateData[] rows = [.. content.Tables.Rows<EffectTemplateData>().Where(row => !row.onCanvas && belongs(row.Name))];
        // Cells are square unless the lines would not fit. With 5 columns, 45 effects need 9
        // lines, so the height drops from 208 to about 178. Without effects the division gives
        // infinity, and Min keeps the width.
        float width = 1040f / columns, height = MathF.Min(width, GalleryHall.RoomHeight / ((rows.Length + columns - 1) / columns));
        for (int i = 0; i < rows.Length; i++)
        {
            SceneObject cell = room.Box(rows[i].Name, 20 + i % columns * width, i / columns * height, width - 6, height - 6);
            cell.Add(new Image { Color = KitColors.Ink.WithAlpha(0.55f) });
            var view = new ViewPicture((int)width - 6, (int)height - 6);
            // Stages lie 60 units apart and far below zero, so that no camera films its neighbour.
            // A negative lifeTime marks an effect that lasts; without a VFXData row the comparison
            // is false and the effect is repeated.
            cell.Add(new EffectStage(Catalog.Load<Template>(rows[i].Name), view, new Vector3(i * 60, -1000, 0), worldHeight, content.Tables.Find<VFXData>(rows[i].Name)?.lifeTime < 0));
            cell.Layer("view").Add(new RawView { View = view });
            // The cut drops the first four characters unseen, so each name has to begin with
            // "vfx_".
            cell.Title("name", Words.Plain(rows[i].Name["vfx_".Length..]), (width - 6) / 2, height - 24, width - 12, 24);
        }
    }

    /// <summary>A small world of its own far below everything else.</summary>
    private sealed class EffectStage(AssetHandle<Template> template, ViewPicture view, Vector3 place, float worldHeight, bool lasts) : Component
    {
        private SceneObject? stage, effect;

        protected override void OnCreate()
        {
            // The stage is created on its own and not under the cell, so OnDestroy has to remove
            // it.
            stage = Scenes.Create(Object.Name);
            stage.Transform.Position = place;
            // The orthographic size is half the visible height: 1.2 for the 2.4 units of the
            // effects page.
            stage.AddChild("camera").Add(new Camera { OrthographicSize = worldHeight / 2, Target = view });
            StartRoutine(Repeat());
        }

        protected override void OnDestroy()
        {
            // Takes the camera and the effect along, as both hang under the stage. The template
            // handle, loaded in Build, is given back here.
            stage?.Destroy();
            template.Release();
        }

        private IEnumerator<RoutineWait> Repeat()
        {
            while (true)
            {
                effect?.Destroy();
                effect = template.Result?.Instantiate(stage);
                // A lasting effect is made once and then left alone.
                if (lasts) yield break;
                // A photograph, taken about 2 seconds after opening, catches the second run some
                // 0.15 seconds after its start.
                yield return RoutineWait.ForSeconds(1.85f); // so that hits, which are short, are to be seen in a photograph
            }
        }
    }
}

internal sealed class HitsAndStatesPage() : EffectsPage("effects", 5, 2.4f, row => !TunesPage.Has(row) && !WeatherPage.Has(row));

internal sealed class TunesPage() : EffectsPage("tunes", 4, 6, Has)
{
    private static readonly string[] Kinds = ["vfx_spell_", "vfx_tune_", "vfx_hum_"];

    public static bool Has(string row) => Kinds.Any(kind => row.StartsWith(kind, StringComparison.Ordinal));
}

internal sealed class WeatherPage() : EffectsPage("weather", 3, 4, Has)
{
    public static bool Has(string row) => row.StartsWith("vfx_weather_", StringComparison.Ordinal);
}
