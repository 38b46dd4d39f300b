#pragma once

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// Another program, whose output and errors are read line by line. It is killed at the latest with this.
class ChildProcess
{
public:
    using Clock = std::chrono::steady_clock;

    explicit ChildProcess(std::vector<std::string> command)
    {
        std::vector<char*> arguments;
        for (std::string& word : command)
            arguments.push_back(word.data());
        arguments.push_back(nullptr);

        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0)
            throw std::runtime_error("No pipe");
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
        posix_spawn_file_actions_adddup2(&actions, ends[1], STDERR_FILENO);
        const int failure = posix_spawnp(&_id, arguments[0], &actions, nullptr, arguments.data(), environ);
        posix_spawn_file_actions_destroy(&actions);
        close(ends[1]);
        _output = ends[0];
        if (failure != 0)
            throw std::runtime_error(command[0] + " doesn't start");
    }
    ~ChildProcess()
    {
        Kill();
        waitpid(_id, nullptr, 0);
        close(_output);
    }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    // What it has written until then can still be read.
    void Kill() const { kill(_id, SIGKILL); }

    // False if it has neither written nor ended by then.
    bool AwaitOutput(Clock::time_point until) const
    {
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(until - Clock::now()).count();
        pollfd output{.fd = _output, .events = POLLIN, .revents = 0};
        return left > 0 && poll(&output, 1, static_cast<int>(left)) != 0;
    }

    // None once it has ended.
    std::optional<std::string> ReadLine() const
    {
        std::string line;
        for (char letter = 0; read(_output, &letter, 1) == 1; line += letter)
        {
            if (letter == '\n')
                return line;
        }
        return std::nullopt;
    }

private:
    pid_t _id = 0;
    int _output = -1;
};
