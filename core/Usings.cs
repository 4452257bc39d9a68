// What nearly every file of the core stands on.
global using core.api;
global using core.net;
global using core.runtime;
global using core.state;
