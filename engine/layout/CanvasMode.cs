namespace engine.layout;

public enum CanvasMode { Overlay, Camera }
