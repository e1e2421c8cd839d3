@echo off
cd /d "%~dp0"
dotnet build tests\Bench -c Release -v quiet -clp:ErrorsOnly --nologo || exit /b 1
dotnet artifacts\bin\Bench\release\Bench.dll %*
