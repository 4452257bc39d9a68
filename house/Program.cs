house.HouseProgram.Run(args);
