namespace HammerHatch.Ui;

/// <summary>Something living that a page can ask to pose.</summary>
public interface IShowcaseFigure
{
    /// <summary>Stands and breathes.</summary>
    void PlayShowcaseIdle();

    /// <summary>Is glad until it is told to stand.</summary>
    void PlayShowcaseHappy();
}
