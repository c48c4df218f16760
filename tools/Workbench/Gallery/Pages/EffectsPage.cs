using System.Numerics;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Ui;
using HammerHatch.Engine.World;
using HammerHatch.Ui.Kit;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Every effect of the battle world, begun anew every two seconds.</summary>
internal sealed class EffectsPage : IGalleryPage
{
    private const int Columns = 6;
    private const float Cell = 1040f / Columns, WorldCell = 2.4f;

    public string Name => "effects";

    public void Build(SceneObject room, GameContent content)
    {
        EffectTemplateData[] rows = [.. content.Tables.Rows<EffectTemplateData>().Where(row => !row.onCanvas)];
        float height = MathF.Min(Cell, GalleryHall.RoomHeight / ((rows.Length + Columns - 1) / Columns));
        for (int i = 0; i < rows.Length; i++)
        {
            SceneObject cell = room.Box(rows[i].Name, 20 + i % Columns * Cell, i / Columns * height, Cell - 6, height - 6);
            cell.Add(new Image { Color = KitColors.Ink.WithAlpha(0.55f) });
            var view = new ViewPicture((int)Cell - 6, (int)height - 6);
            cell.Add(new EffectStage(Catalog.Load<Template>(rows[i].Name), view, new Vector3(i * 60, -1000, 0)));
            cell.Layer("view").Add(new RawView { View = view });
            cell.Title("name", Words.Plain(rows[i].Name["vfx_".Length..]), (Cell - 6) / 2, height - 20, Cell - 12, 18);
        }
    }

    /// <summary>A small world of its own far below everything else.</summary>
    private sealed class EffectStage(AssetHandle<Template> template, ViewPicture view, Vector3 place) : Component
    {
        private SceneObject? stage, effect;

        protected override void OnCreate()
        {
            stage = Scenes.Create(Object.Name);
            stage.Transform.Position = place;
            stage.AddChild("camera").Add(new Camera { OrthographicSize = WorldCell / 2, Target = view });
            StartRoutine(Repeat());
        }

        protected override void OnDestroy()
        {
            stage?.Destroy();
            template.Release();
        }

        private IEnumerator<RoutineWait> Repeat()
        {
            while (true)
            {
                effect?.Destroy();
                effect = template.Result?.Instantiate(stage);
                yield return RoutineWait.ForSeconds(1.7f);
            }
        }
    }
}
