@echo off
rem Prints how fast things are; a name prints one group: bench messages
pushd "%~dp0"
dotnet build tests\Bench -c Release -v quiet -clp:ErrorsOnly --nologo && dotnet artifacts\bin\Bench\release\Bench.dll %*
if not "%errorlevel%"=="0" (pause & popd & exit /b 1)
popd
