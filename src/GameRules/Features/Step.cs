namespace ResDef;

/// <summary>
/// The next step of whatever grows: there is one, the role may take it, and this is its price. The server's rule, the button
/// and the red dot all ask the same step.
/// </summary>
public readonly record struct Step(bool Exists, bool May, Price Price);
