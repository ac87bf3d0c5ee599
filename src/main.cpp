/*
 * Hands the command line and hearthfolk to App::Run, whose result becomes the exit code.
 */
#include "engine/app/App.h"
#include "foundation/GameStart.h"

int main(int argc, char** argv)
{
    return App::Run(argc, argv, hearthfolk);
}
