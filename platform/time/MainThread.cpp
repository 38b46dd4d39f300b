/*
 * Collects calls from other threads and runs them together on the main thread. Post and DropPosted
 * touch the posted list under the lock; the running list belongs to RunPosted alone. The owner is
 * atomic because IsCurrent reads it without the lock.
 */
#include "platform/time/MainThread.h"

#include "platform/scene/Guard.h"

#include <atomic>
#include <mutex>
#include <thread>
#include <vector>

namespace platform
{
namespace
{
struct Queue
{
    std::mutex lock;
    std::vector<std::function<void()>> posted;
    std::vector<std::function<void()>> running; // Keeps its memory from frame to frame.
    std::atomic<std::thread::id> owner = std::this_thread::get_id();
};

Queue& TheQueue()
{
    static Queue& queue = *new Queue; // Other threads may post while the program ends.
    return queue;
}
}

void MainThread::Post(std::function<void()> call)
{
    Queue& queue = TheQueue();
    std::lock_guard lock(queue.lock);
    queue.posted.push_back(std::move(call));
}

bool MainThread::IsCurrent()
{
    return TheQueue().owner == std::this_thread::get_id();
}

void MainThread::Claim()
{
    TheQueue().owner = std::this_thread::get_id();
    DropPosted();
}

void MainThread::DropPosted()
{
    std::vector<std::function<void()>> dropped; // Ends after the lock, for what it holds may post.
    Queue& queue = TheQueue();
    std::lock_guard lock(queue.lock);
    dropped.swap(queue.posted);
}

void MainThread::RunPosted()
{
    Queue& queue = TheQueue();
    {
        // The lock covers just the swap. The calls run without it, so they may post in turn; what
        // they post waits for the next RunPosted.
        std::lock_guard lock(queue.lock);
        queue.running.swap(queue.posted);
    }
    for (const auto& call : queue.running)
        Guarded(call.target_type(), call);
    // Must be empty before the next swap, or old calls would be posted again.
    queue.running.clear();
}
}
