/*
 * Shows a cell for each mount in the table, plus an extra one made from the first with the rider
 * drawn behind the mount. In each cell a RawView and a RidingSchool share one ViewPicture: the
 * school's camera draws into it and the view displays it. The rider comes later, once the hero
 * template has loaded.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Mounts;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>The hero on each of his mounts; at the end one that lies between him and his near hand, as no mount of the table does today.</summary>
internal sealed class RidersPage : IGalleryPage
{
    private const int Columns = 3;
    private const float WorldHeight = 6.4f;

    public string Name => "riders";

    public void Build(SceneObject room, GameContent content)
    {
        BattleMountData[] mounts = [.. content.Tables.Rows<BattleMountData>()];
        // The extra cell needs a row to copy from, so an empty table throws here.
        BattleMountData first = mounts[0];
        mounts = [.. mounts, new() { Name = first.Name + " in front", battleMountName = first.battleMountName, battlePrefab = first.battlePrefab, renderRiderBehindMount = true }];
        // Adding Columns - 1 rounds the row count up: 7 mounts give (7 + 2) / 3 = 3 rows.
        float width = 1040f / Columns, height = GalleryHall.RoomHeight / ((mounts.Length + Columns - 1) / Columns);
        for (int i = 0; i < mounts.Length; i++)
        {
            SceneObject cell = room.Card(mounts[i].Name, 20 + i % Columns * width, i / Columns * height, width - 8, height - 8).Object;
            var view = new ViewPicture((int)width - 8, (int)height - 8);
            // Stages stand 60 units apart, while a camera sees 6.4 units of height, so neighbours
            // stay out of the picture.
            cell.Add(new RidingSchool(mounts[i], view, new Vector3(i * 60, -2000, 0)));
            cell.Layer("view").Add(new RawView { View = view });
            cell.Note("name", Words.Plain(mounts[i].Name), 24, height - 40, width - 48, 24);
        }
    }

    /// <summary>A small world of its own far below everything else.</summary>
    private sealed class RidingSchool(BattleMountData mount, ViewPicture view, Vector3 place) : Component
    {
        private readonly AssetHandle<Template> hero = Catalog.Load<Template>(BattleUnitControl.PlayerPrefabName);
        private SceneObject? stage;

        protected override void OnCreate()
        {
            stage = Scenes.Create(Object.Name);
            stage.Transform.Position = place;
            SceneObject eye = stage.AddChild("camera");
            eye.Transform.LocalPosition = new Vector3(0, WorldHeight * 0.4f, -10);
            eye.Add(new Camera { OrthographicSize = WorldHeight / 2, Target = view });
            ShowAsync().Forget();
        }

        /// <summary>
        /// The stage is not a child of the cell, so it has to be destroyed here along with
        /// releasing the template.
        /// </summary>
        protected override void OnDestroy()
        {
            stage?.Destroy();
            hero.Release();
        }

        private async Task ShowAsync()
        {
            Template? template = await hero.WaitAsync();
            // The page can be closed during the wait, so the stage is checked before anything is
            // put into it.
            if (template == null || !stage.Exists()) return;
            SceneObject rider = template.Instantiate(stage);
            BattleUnitVisualLayout layout = BattleUnitVisualLayout.Create(stage.Transform, rider.Transform, 1, createPixelSnapRoot: false)!;
            BattleUnitControl.CreateMount(layout.MountRoot, layout.PlayerRoot, mount, showDebugName: false);
            rider.Get<UnitObjectPlayer>()!.PlayShowcaseIdle();
        }
    }
}
