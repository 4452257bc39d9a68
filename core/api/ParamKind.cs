namespace core.api;

/// <summary>The kinds of a request's parameters.</summary>
public enum ParamKind { TString, TInt, TUInt, TMoney, TFloat, TBool, TArray }
