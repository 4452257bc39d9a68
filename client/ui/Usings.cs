// The kit and the windows are at hand in every part of the client.
global using client.ui.account;
global using client.ui.controls;
global using client.ui.header;
global using client.ui.kit;
global using client.ui.layout;
global using client.ui.notices;
global using client.ui.notices.alerts;
global using client.ui.popups;
global using client.ui.popups.payment;
global using client.ui.skin;
global using client.ui.start;
global using client.ui.texts;
global using client.ui.windows;
