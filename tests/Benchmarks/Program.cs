using Benchmarks;

ModifiersBenchmark.Run();
return 0;
