System.Console.WriteLine("Vellow Mere");
