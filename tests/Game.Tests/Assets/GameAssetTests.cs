/*
 * Pins down how GameAsset and GameAssetControl load, share, refuse and release assets, using
 * sources made up by the base class. Hold keeps a load open until Arrive releases it, with or
 * without a fault, which lets a test look at the state in between. Loads and Unloads record what
 * reached the source, and HeldCount shows whether a handle was left behind. Log lines are compared
 * word for word, so changing a message breaks these tests.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Game.Tests.Assets;

public sealed class GameAssetTests : TestAssets
{
    [Fact]
    public void Requests_for_one_key_share_a_load_and_a_loaded_asset_comes_inside_the_call()
    {
        Template page = PutTemplate("ui_page");
        Hold("ui_page");
        // A plain key and an AssetReference with the same key must meet in one load; the single
        // entry in Loads proves it.
        Task<Template?> first = GameAsset.GetPrefabAsync("ui_page"), second = GameAsset.GetPrefabAsync(new AssetReference("ui_page"));
        Assert.False(first.IsCompleted);
        Arrive("ui_page");
        Assert.Same(page, first.Result);
        Assert.Same(page, second.Result);
        Task<Template?> third = GameAsset.GetPrefabAsync("ui_page");
        // Once loaded, the asset comes in a task that is already complete, so callers need not
        // wait a frame.
        Assert.True(third.IsCompletedSuccessfully);
        Assert.Equal(["ui_page"], Loads);
    }

    [Fact]
    public void A_failed_load_gives_nothing_to_all_is_told_once_and_is_tried_again()
    {
        PutTemplate("ui_page");
        Hold("ui_page");
        Task<Template?> first = GameAsset.GetPrefabAsync("ui_page"), second = GameAsset.GetPrefabAsync("ui_page");
        Arrive("ui_page", "disk on fire");
        Assert.Null(first.Result);
        Assert.Null(second.Result);
        // Two requests were waiting, yet the failure is logged once, because they shared the load.
        Assert.Equal(["=== GameAsset: 加载失败 key=[ui_page], type=Template, error=disk on fire ==="], TakeLog());
        // A failed load must leave no handle, or the next request would get the old failure
        // instead of trying again.
        Assert.Equal(0, Runtime.Assets.HeldCount);
        Assert.NotNull(GameAsset.GetPrefabAsync("ui_page").Result);
    }

    [Fact]
    public void What_cannot_be_meant_is_refused_with_a_line()
    {
        Assert.Null(GameAsset.GetSpriteAsync("").Result);
        Assert.Null(GameAsset.GetPrefabAsync(default(AssetReference)).Result);
        Assert.Null(GameAsset.LoadAssetSync<Sprite>("icon"));
        string[] log = TakeLog();
        Assert.Equal(3, log.Length);
        Assert.Equal("=== GameAsset: 加载失败，资源 key 为空，type=Sprite ===", log[0]);
        // The third line belongs to the synchronous load, which is refused whatever the key, even
        // before asking whether "icon" exists.
        Assert.Equal("=== GameAsset: Player 禁止同步加载 key=[icon], type=Sprite，请改用异步接口 ===", log[2]);
        Assert.Equal(0, Runtime.Assets.HeldCount);
    }

    [Fact]
    public void Releasing_everything_lets_assets_go_and_the_next_request_loads_afresh()
    {
        PutTemplate("a");
        PutTemplate("b");
        GameAsset.GetPrefabAsync("a");
        GameAsset.GetPrefabAsync("b");
        GameAsset.GetManagedAssetAsync<Template>("b");
        GameAsset.ReleaseAllAssets();
        // Three handles for two addresses: the managed request for "b" counts apart from the
        // prefab request. The source is still told to unload "b" only once.
        Assert.Equal("=== GameAsset: 开始释放，共 3 个 handle ===", TakeLog()[0]);
        Assert.Equal(["a", "b"], Unloads);
        Assert.NotNull(GameAsset.GetPrefabAsync("a").Result);
        Assert.Equal(["a", "b", "a"], Loads);
    }

    [Fact]
    public void A_lease_holds_its_asset_until_it_is_given_back()
    {
        PutTemplate("level");
        GameAsset.AssetLease<Template> one = GameAsset.LoadTemporaryAsync<Template>("level").Result!, two = GameAsset.LoadTemporaryAsync<Template>("level").Result!;
        one.Dispose();
        // Giving a lease back twice must count once; otherwise the second call would use up the
        // hold of the other lease and unload the asset under it.
        one.Dispose();
        Assert.Null(one.Asset);
        Assert.NotNull(two.Asset);
        Assert.Empty(Unloads);
        two.Dispose();
        Assert.Equal(["level"], Unloads);
        Assert.Null(GameAsset.LoadTemporaryAsync<Template>("nowhere").Result);
        Assert.Equal(0, Runtime.Assets.HeldCount);
    }

    [Fact]
    public void Batches_follow_one_another_and_end_at_the_first_fault()
    {
        var begun = new List<int>();
        var works = new Dictionary<int, TaskCompletionSource>();
        // Records the start of each item and leaves its end to the test through the completion
        // source.
        Task Work(int item)
        {
            begun.Add(item);
            return (works[item] = new TaskCompletionSource()).Task;
        }
        Task all = GameAsset.LoadBatchAsync([1, 2, 3, 4, 5, 6, 7], Work, 3);
        Assert.Equal([1, 2, 3], begun);
        works[2].SetResult();
        works[3].SetResult();
        Frames(2);
        // Items 2 and 3 are done but 1 is not, so the next batch must wait: a batch starts when
        // the whole of the last one has ended, not when a place becomes free.
        Assert.Equal(3, begun.Count);
        works[1].SetResult();
        Frames(2);
        Assert.Equal([1, 2, 3, 4, 5, 6], begun);
        works[5].SetException(new IOException("gone"));
        Frames(2);
        // Items 4 and 6 never finish, yet the whole task has already failed with the fault of 5.
        Assert.Equal("gone", Assert.IsType<IOException>(all.Exception!.InnerException).Message);
        // Item 7 would have been the third batch and is never begun.
        Assert.Equal(6, begun.Count);
    }

    [Fact]
    public void An_image_is_clear_until_its_sprite_arrives_and_keeps_none_without_one()
    {
        Sprite icon = Put("icon_coin", new Sprite("icon_coin", Picture.White));
        Hold("icon_coin");
        SceneObject thing = SceneObject.Ui("image");
        Image image = thing.Add<Image>();
        Scenes.Active.Add(thing);
        int calls = 0;

        GameAssetControl.AssignIcon("coin", image, () => calls++);
        // The transparent sprite stands in while the load is held, so the image does not show an
        // earlier icon meanwhile.
        Assert.Equal("pixel_alpha", image.Sprite!.Name);
        Arrive("icon_coin");
        Assert.Same(icon, image.Sprite);
        // A blank name leaves the image clear and still calls back, unlike an unknown address,
        // which ends with no sprite at all.
        GameAssetControl.AssignIcon(" ", image, () => calls++);
        Assert.Equal("pixel_alpha", image.Sprite!.Name);
        GameAssetControl.AssignIcon("coin", image, () => calls++);
        Assert.Same(icon, image.Sprite);
        GameAssetControl.AssignSpriteUI("nothing", image, () => calls++);
        Assert.Null(image.Sprite);
        // One call for each request so far: loaded late, blank, already loaded, and not found.
        Assert.Equal(4, calls);

        Put("pic_late", new Sprite("pic_late", Picture.White));
        Hold("pic_late");
        // Empties the log of what the steps above wrote, as the next check compares it exactly.
        TakeLog();
        GameAssetControl.AssignPicture("late", image);
        // The image goes while its sprite is still on the way; the arrival must then be reported
        // and not assigned.
        thing.Destroy();
        Arrive("pic_late");
        Assert.Equal(["Image(UI) Target is destroied for late"], TakeLog());
        GameAssetControl.AssignIcon("coin", image, () => calls++);
        // The image is gone, so the callback is not made either.
        Assert.Equal(4, calls);
    }
}
