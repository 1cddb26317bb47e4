@setlocal
@set DOTNET_WATCH_RESTART_ON_RUDE_EDIT=true
@if "%~1"=="watch" (dotnet watch --project "%~dp0src\client" run -- --show) else dotnet run -c Release --project "%~dp0src\client" -- %*
