using BenchmarkDotNet.Running;

// dotnet run -c Release --project bench -- --filter '*Name*'
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
