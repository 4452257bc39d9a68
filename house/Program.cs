return house.HouseProgram.Run(args);
