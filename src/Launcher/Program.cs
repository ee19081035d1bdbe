Console.WriteLine("tavrin");
