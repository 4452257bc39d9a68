namespace core.net;

/// <summary>The formats of incoming messages. XML is known and passed over.</summary>
public enum DataFormats { JSON, XML, DELIMITED }
