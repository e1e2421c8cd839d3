@echo off
cd /d "%~dp0"
dotnet build src\Desktop -c Release -v quiet -clp:ErrorsOnly --nologo || exit /b 1
dotnet artifacts\bin\Desktop\release\Desktop.dll %*
