/*
 * Carries a storage capacity and a used count as event arguments.
 */
namespace HammerHatch.Gear;

public sealed class GearStorageCapacityChangedArgs : Core.EventArgs
{
    public int capacity;
    public int used;
}
