namespace HammerHatch.Battle;

/// <summary>A part of the head-up display. It stands on the object of <see cref="HUDManager"/>, which begins and ends it.</summary>
public interface IHUDComponent
{
    void Init();

    void CleanUp();
}
