namespace HammerHatch.Engine.Drawing;

/// <summary>Something whose colour, alpha included, can be changed at any time.</summary>
public interface ITinted
{
    Rgba Color { get; set; }
}

/// <summary>Something that shows all below it with an alpha from 0 to 1.</summary>
public interface IFaded
{
    float Alpha { get; set; }
}
