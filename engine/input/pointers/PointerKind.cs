namespace engine.input.pointers;

public enum PointerKind { Enter, Leave, Press, Release, Click, DragStart, Drag, DragEnd, Wheel, Select, Deselect }
