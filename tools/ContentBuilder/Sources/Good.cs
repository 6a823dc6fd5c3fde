namespace ContentBuilder.Sources;

/// <summary>A strategic resource that a country is known for, and the trade that brings it.</summary>
public readonly record struct Good(string Resource, string Industry);
