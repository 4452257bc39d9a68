using house;

using var open = House.Start();
return 0;
