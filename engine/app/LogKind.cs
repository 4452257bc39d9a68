/*
 * Log puts the kind's name before the text, except for Plain.
 */
namespace engine.app;

public enum LogKind { Plain, Warning, Error, Assertion, Exception }
