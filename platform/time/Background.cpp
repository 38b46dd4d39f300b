/*
 * Runs jobs one after another on a single thread. Queue adds them at the back under a lock, and
 * the thread takes them from the front. The count of open jobs covers those that wait and the one
 * that runs, so IsIdle needs no lock.
 */
#include "platform/time/Background.h"

#include "platform/scene/Global.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace platform
{
namespace
{
std::atomic<int> openJobs = 0;

class Worker
{
public:
    using Job = std::function<void()>; // An empty one ends the thread.

    ~Worker()
    {
        // The empty job stands behind all that were queued before, so the thread still does those
        // before join returns.
        Add(nullptr);
        _thread.join();
    }

    void Add(Job job)
    {
        const std::lock_guard lock(_lock);
        _jobs.push_back(std::move(job));
        _added.notify_one();
    }

private:
    Job Take()
    {
        std::unique_lock lock(_lock);
        _added.wait(lock, [this] { return !_jobs.empty(); });
        Job job = std::move(_jobs.front());
        _jobs.pop_front();
        return job;
    }

    void Run()
    {
        while (const Job job = Take())
        {
            job();
            --openJobs;
        }
    }

    std::mutex _lock;
    std::condition_variable _added;
    std::deque<Job> _jobs;
    std::thread _thread{&Worker::Run, this}; // Stands last, for it uses the others at once.
};
}

void Background::Queue(std::function<void()> job)
{
    static Global<Worker> worker;
    // Counted before it is added, or a quick thread could finish the job first and bring the count
    // below zero.
    ++openJobs;
    worker->Add(std::move(job));
}

bool Background::IsIdle()
{
    return openJobs == 0;
}
}
