// Runs with the players' defaults; the exit code is 1 if no window opens.
return HammerHatch.Program.DesktopGame.Run();
