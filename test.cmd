@echo off
rem Builds everything and runs all tests; a name runs the one project: test Engine
setlocal
pushd "%~dp0"
dotnet build Game.slnx -c Release -v quiet -clp:ErrorsOnly --nologo || set failed=1
if not defined failed for /d %%p in ("tests\*%~1*.Tests") do dotnet test "%%p" -c Release --no-build --nologo || set failed=1
if defined failed (pause & popd & exit /b 1)
popd
