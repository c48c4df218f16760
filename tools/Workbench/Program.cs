// Hands the arguments to Commands.Run, whose result becomes the exit code.
return HammerHatch.Workbench.Commands.Run(args);
