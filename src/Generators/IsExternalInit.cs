namespace System.Runtime.CompilerServices;

/// <summary>The compiler asks for it where records are written for the old standard library.</summary>
static class IsExternalInit;
