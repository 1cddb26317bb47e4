@dotnet run -c Release --project "%~dp0src\client" -- %*
