/*
 * Tells one scene: it finds the row, sets up the lobby if the scene wants it, opens the plot page
 * as an overlay and then awaits the page's own PlayAsync, whose result it returns.
 */
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Tells the scenes of the story.</summary>
public sealed partial class PlotSystem : Singleton<PlotSystem>
{
    public void Init()
    {
    }

    /// <summary>Tells a scene and waits for its end.</summary>
    /// <param name="onShown">Called when it is on the screen.</param>
    public async Task<PresentationResult> PlayAsync(string plotId, CancellationToken token, Action? onShown = null)
    {
        if (AllPlot.Find(plotId) is not { listLine.Count: > 0 } plot) return PresentationResult.Fatal("There is no plot '" + plotId + "'.");
        // True only if there is a lobby and it took the stage. Otherwise a lobby scene is told
        // over the veil, like a page scene.
        bool inLobby = plot.viewType == PlotViewType.Lobby && ModeHomeControl.Lobby?.SetStage(true) == true;
        try
        {
            UIPlot? view = null;
            UIRouteResult opened;
            using (ActingSystem.Hold("Plot:" + plotId))
                opened = await UIRouter.OpenOverlayAsync(UIPlot.PageName, page => (view = page.Get<UIPlot>()!).Begin(plot, !inLobby), token);
            if (token.IsCancellationRequested) return PresentationResult.Cancelled;
            if (!opened.IsSuccess || view == null) return PresentationResult.Retry("The story's page did not open.", opened.Exception);
            onShown?.Invoke();
            return await view.PlayAsync(token);
        }
        finally
        {
            // Runs on every way out, including failed openings, and only if the stage was really
            // set.
            if (inLobby) ModeHomeControl.Lobby?.SetStage(false);
        }
    }
}
