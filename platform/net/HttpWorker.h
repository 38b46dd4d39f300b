#pragma once

#include "platform/net/HttpRequest.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace platform
{
class HttpTransfer;

// The thread that all transfers share.
class HttpWorker
{
public:
    static HttpWorker& Current();
    ~HttpWorker();

    uint64_t NewId() { return ++_lastId; }
    // The answer goes to the HttpClient, under this number. `arrivals` counts whatever comes.
    void Start(uint64_t id, HttpRequest request, std::shared_ptr<std::atomic<int64_t>> arrivals);
    // Ends it without an answer.
    void Cancel(uint64_t id);
    // Counts those whose answers have not been handed to the main thread.
    size_t CountOpen() const { return _open; }

private:
    HttpWorker();
    void Post(std::function<void()> command);
    void Run();
    void RunCommands();
    void FinishDone();
    void Report(uint64_t id, HttpAnswer answer);
    std::unique_ptr<HttpTransfer> Take(uint64_t id);

    void* _multi; // The library's handle of all transfers.
    uint64_t _lastId = 0;
    std::atomic<int> _open = 0;
    std::mutex _lock;
    std::vector<std::function<void()>> _commands;

    // Only the thread itself uses these.
    std::map<uint64_t, std::unique_ptr<HttpTransfer>> _running;
    bool _isStopping = false;
    std::thread _thread;
};
}
