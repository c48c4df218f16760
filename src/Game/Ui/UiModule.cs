/*
 * Connects the user interface to the game's life cycle: Begin and Reset clear static state, while
 * AddTemplates and AddContent hand over templates and art.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>Pages, popups, header and footer.</summary>
public sealed class UiModule : GameModule
{
    public override void Begin()
    {
        Notices.Current = new PageNotices();
        UIPreloadControl.ResetRuntimeState();
        GameButtonConfig.ResetRuntimeState();
        UIBackgroundControl.ResetRuntimeState();
    }

    /// <summary>
    /// Leaves the preload, button and background state alone; Begin clears those.
    /// </summary>
    public override void Reset()
    {
        UIInputBlocker.ResetRuntimeState();
        UIScreen.ResetRuntimeState();
        UIRouter.ResetRuntimeState();
        TransitControl.ResetRuntimeState();
        PopupControl.ResetRuntimeState();
        HeaderControl.ResetRuntimeState();
        UIItemGainPresenter.ResetRuntimeState();
        ModeHomeSelectionState.Reset();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        UiTemplates.AddTo(shelf);
    }

    public override void AddContent(GameContent content)
    {
        KitArt.Library = content.Art;
        MotionKit.Library = content.Puppets.Clips;
        // Added here and not in AddTemplates because the header's templates also need the tables,
        // which come with the content.
        HeaderTemplates.AddTo(content.Templates, content.Tables);
    }
}
