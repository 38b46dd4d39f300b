// The program calls these in place of its libraries' functions of the same names.
#include "tests/kills/Report.h"
#include "tests/kills/stowaway/Friend.h"
#include "tests/kills/stowaway/RunningProgram.h"
#include "tests/kills/stowaway/Traveller.h"

#include <SDL.h>
#include <dlfcn.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>

using namespace kills;

namespace
{
template <class Function>
Function* Original(const char* name)
{
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

void Travel(player::Machine& machine)
{
    prctl(PR_SET_PDEATHSIG, SIGKILL); // else he would play on for ever after a test that was broken off
    const char* role = std::getenv(Friend::ROLE);
    if (!role)
        Traveller(machine).Travel();
    else if (role == std::string_view(Friend::HOST))
        Friend(machine).Host();
    else
        Friend(machine).Visit();
}
}

extern "C" void SDL_RenderPresent(SDL_Renderer* renderer)
{
    static const auto present = Original<decltype(SDL_RenderPresent)>("SDL_RenderPresent");
    static auto& program = *new RunningProgram(Travel); // his thread never ends
    present(renderer);
    program.LetPlayerAct();
}

extern "C" int fsync(int file)
{
    Report{Report::SAVES}.Send();
    return Original<decltype(fsync)>("fsync")(file);
}

extern "C" int fdatasync(int file)
{
    Report{Report::SAVES}.Send();
    return Original<decltype(fdatasync)>("fdatasync")(file);
}
