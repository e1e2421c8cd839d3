@echo off
rem Builds what has changed and starts the game; everything behind it goes to the game.
pushd "%~dp0"
dotnet build src\Desktop -c Release -v quiet -clp:ErrorsOnly --nologo && dotnet artifacts\bin\Desktop\release\Desktop.dll %*
if not "%errorlevel%"=="0" (pause & popd & exit /b 1)
popd
