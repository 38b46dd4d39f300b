/*
 * A pipe filled with job numbers is the queue from which forked processes help themselves, so a
 * slow job holds up only its own worker. Each worker sends its report through a second pipe, and
 * the parent collects them in the order in which it started the workers. All of this rests on
 * closing the writing ends in time, since a reader sees the end only when no process holds one
 * open.
 */
#include "tests/tour/Crew.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

namespace tour
{
namespace
{
// Does not close its ends by itself, so `reports.out` stays usable after its Pipe is gone.
struct Pipe
{
    int out = -1;
    int in = -1;

    Pipe()
    {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0)
            throw std::runtime_error("No pipe");
        out = ends[0];
        in = ends[1];
    }
};

// A pipe may take fewer bytes than offered, hence the loop.
void Send(int end, const void* bytes, size_t count)
{
    for (const char* next = static_cast<const char*>(bytes); count > 0;)
    {
        const ssize_t written = write(end, next, count);
        if (written < 0)
            throw std::runtime_error("A pipe has broken");
        next += written;
        count -= written;
    }
}

std::string ReadToEnd(int end)
{
    std::string text;
    char buffer[4096];
    for (ssize_t count = 0; (count = read(end, buffer, sizeof buffer)) > 0;)
        text.append(buffer, count);
    return text;
}
}

std::vector<std::string> ShareOut(int jobs, int processes, const std::function<void(int job)>& work,
                                  const std::function<std::string()>& report)
{
    const Pipe waiting;
    // Nobody reads yet, so all the numbers have to fit into the pipe's buffer.
    for (int job = 0; job < jobs; ++job)
        Send(waiting.in, &job, sizeof job);
    // Before the first fork, or the workers would inherit this end and wait forever on an empty
    // queue.
    close(waiting.in);

    std::fflush(nullptr); // or each process would write it
    std::vector<std::pair<pid_t, int>> workers;
    for (int i = 0; i < processes; ++i)
    {
        const Pipe reports;
        const pid_t id = fork();
        if (id < 0)
            throw std::runtime_error("No further process");
        if (id == 0)
        {
            for (int job = 0; read(waiting.out, &job, sizeof job) == sizeof job;)
                work(job);
            const std::string text = report();
            Send(reports.in, text.data(), text.size());
            // _exit does not flush the streams.
            std::fflush(nullptr);
            _exit(EXIT_SUCCESS);
        }
        close(reports.in);
        workers.emplace_back(id, reports.out);
    }
    close(waiting.out);

    std::vector<std::string> texts;
    for (const auto& [id, end] : workers)
    {
        // Reading comes before waiting: a worker with a report larger than the pipe's buffer
        // cannot exit until somebody reads it.
        texts.push_back(ReadToEnd(end));
        close(end);
        int status = 0;
        waitpid(id, &status, 0);
        if (status != EXIT_SUCCESS)
            texts.back().clear();
    }
    return texts;
}
}
