// Every joining and leaving of a game goes through the registry, and every game
// brings its chips through one dialog.
global using client.games.buyin;
global using client.games.menu;
global using client.games.multitable;
global using client.games.poker.chat;
