/*
 * Names the address of PopupProfileAvatar and adds no data of its own.
 */
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed class PopupProfileAvatarArgs() : PopupArgs(PopupProfileAvatar.Address);
