@echo off
rem Builds what has changed and starts the game; everything behind it goes to the game.
pushd "%~dp0"
if not exist artifacts\bin echo Building the game and all its content: the first time takes some minutes
dotnet build src\Desktop -c Release -v quiet -clp:ErrorsOnly --nologo && dotnet artifacts\bin\Desktop\release\Desktop.dll %*
if not "%errorlevel%"=="0" (pause & popd & exit /b 1)
popd
