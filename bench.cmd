@echo off
rem Prints how fast things are; a name prints one group: bench messages
pushd "%~dp0"
rem compiled ahead, as players get them
set how=-c Release --use-current-runtime --no-self-contained -p:PublishReadyToRun=true -p:SkipContent=true -v quiet -clp:ErrorsOnly --nologo
dotnet build src\Desktop -c Release -v quiet -clp:ErrorsOnly --nologo ^
  && dotnet publish src\Desktop -o artifacts\bin\Desktop\ahead %how% ^
  && dotnet publish server\LocalServer -o artifacts\bin\Desktop\ahead %how% ^
  && dotnet publish tests\Bench -o artifacts\bin\Bench\ahead %how% ^
  && dotnet artifacts\bin\Bench\ahead\Bench.dll %*
if not "%errorlevel%"=="0" (pause & popd & exit /b 1)
popd
