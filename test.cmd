@echo off
cd /d "%~dp0"
dotnet build Game.slnx -c Release -v quiet -clp:ErrorsOnly --nologo || exit /b 1
dotnet test Game.slnx -c Release --no-build --nologo
