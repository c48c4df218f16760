/*
 * Puts a copy of each template but the UI root into a running game, lets the game go on, destroys
 * the copy and expects no complaint.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

public sealed class EveryTemplateTests
{
    /// <summary>In the whole game, since pages ask its systems as soon as they show.</summary>
    [Fact]
    public void Every_template_builds_and_shows_without_a_complaint()
    {
        using var home = new HomeGame(completedLevels: 40);
        foreach (Template template in Modules.CreateShelf().All.Where(template => template.Address != UiRoot.Address))
        {
            SceneObject copy = template.Instantiate(UIMain.Instance.Object);
            home.Hand.Wait();
            copy.Destroy();
            home.Hand.Wait();
            // Taken after the destruction, so that trouble on the way out counts too, and inside
            // the loop, so that the message names the right template.
            string[] complaints = home.Game.TakeComplaints();
            Assert.True(complaints.Length == 0, template.Address + ": " + string.Join('\n', complaints));
        }
    }
}
