/*
 * An empty type without members, so it carries no data.
 */
namespace HammerHatch.Player;

public sealed class ProfileArgs;
