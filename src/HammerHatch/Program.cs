Console.WriteLine("Hammer & Hatch");
