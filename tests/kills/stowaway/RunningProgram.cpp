/*
 * Runs the journey on a second thread that alternates with the main thread, one turn each. The
 * turn is passed under a lock, which also orders their access to the frame count and the wanted
 * picture.
 */
#include "tests/kills/stowaway/RunningProgram.h"

#include "platform/data/Paths.h"
#include "tests/player/Sight.h"

#include <cstdlib>
#include <iostream>
#include <thread>
#include <utility>

namespace kills
{
RunningProgram::RunningProgram(const Journey& journey)
{
    const auto travel = [this, journey]
    {
        Await(Turn::PLAYER);
        try
        {
            journey(*this);
        }
        catch (const std::exception& error)
        {
            std::cerr << error.what() << '\n';
        }
        // Whether the journey returns or throws, the process ends here, without destructors that
        // could disturb the waiting main thread.
        std::_Exit(EXIT_FAILURE);
    };
    std::thread(travel).detach();
}

void RunningProgram::LetPlayerAct()
{
    ++_frames;
    if (!_wantedPicture.empty())
        player::Sight::SavePicture(std::exchange(_wantedPicture, ""));
    Give(Turn::PLAYER);
    Await(Turn::GAME);
}

void RunningProgram::Frames(int count)
{
    for (int i = 0; i < count; ++i)
    {
        Give(Turn::GAME);
        Await(Turn::PLAYER);
    }
}

std::string RunningProgram::SaveFailurePicture()
{
    const std::string file = platform::Paths::PersistentData() + "/failure.png";
    _wantedPicture = file;
    // The main thread saves the picture before it gives the turn back, so the file has been asked
    // for by the time its name is returned.
    Frames(1);
    return file;
}

void RunningProgram::Give(Turn turn)
{
    const std::lock_guard guard(_lock);
    _turn = turn;
    _turnPassed.notify_one();
}

void RunningProgram::Await(Turn turn)
{
    std::unique_lock lock(_lock);
    _turnPassed.wait(lock, [this, turn] { return _turn == turn; });
}
}
