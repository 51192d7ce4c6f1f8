System.Console.WriteLine("The Grand Simmer");
