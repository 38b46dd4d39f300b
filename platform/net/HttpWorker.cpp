/*
 * Runs all transfers on one thread with libcurl's multi interface. The easy handles and `_running`
 * belong to that thread: Start and Cancel queue commands, which Run carries out between steps of
 * the transfers. A finished or refused transfer ends in Report, which posts its answer to the main
 * thread; a canceled one just tells its sink. `_open` rises in Start and falls in Report or
 * Cancel.
 */
#include "platform/net/HttpWorker.h"

#include "platform/net/HttpClient.h"
#include "platform/net/HttpTransfer.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"
#include "platform/time/MainThread.h"

#include <csignal>

namespace platform
{
namespace
{
constexpr int LONGEST_SLEEP = 1000; // In milliseconds. New commands end the sleep.

// Writing to a connection that the server has closed would otherwise end the program.
void IgnoreBrokenPipes()
{
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);
}
}

HttpWorker& HttpWorker::Current()
{
    static HttpWorker worker;
    return worker;
}

HttpWorker::HttpWorker()
{
    curl_global_init(CURL_GLOBAL_DEFAULT);
    _multi = curl_multi_init();
    _thread = std::thread([this] { Run(); });
}

HttpWorker::~HttpWorker()
{
    // Set by a command, so the flag changes on the worker's thread and the sleep ends at once.
    Post([this] { _isStopping = true; });
    _thread.join();
    curl_multi_cleanup(_multi);
}

void HttpWorker::Start(uint64_t id, HttpRequest request, std::shared_ptr<std::atomic<int64_t>> arrivals)
{
    ++_open;
    Post(
        [this, id, request = std::move(request), arrivals = std::move(arrivals)]() mutable
        {
            // Checked before the request is moved away. The transfer is built even after a
            // refusal, so that the sink gets its OnEnd.
            const std::string refusal = NetRules::Refusal(request.url, request.readsFiles);
            auto transfer = std::make_unique<HttpTransfer>(std::move(request), std::move(arrivals));
            if (!refusal.empty())
                return Report(id, transfer->Fail(refusal));
            curl_easy_setopt(transfer->Handle(), CURLOPT_PRIVATE, reinterpret_cast<void*>(id));
            curl_multi_add_handle(_multi, transfer->Handle());
            _running.emplace(id, std::move(transfer));
        });
}

void HttpWorker::Report(uint64_t id, HttpAnswer answer)
{
    MainThread::Post([id, answer = std::move(answer)]() mutable
                     { World::Current().System<HttpClient>().Receive(id, std::move(answer)); });
    --_open;
}

void HttpWorker::Cancel(uint64_t id)
{
    Post(
        [this, id]
        {
            // It may have ended already; then Report has dealt with `_open` and the answer.
            if (!_running.contains(id))
                return;
            Take(id)->Fail("Canceled");
            --_open;
        });
}

std::unique_ptr<HttpTransfer> HttpWorker::Take(uint64_t id)
{
    // The id must be in `_running`. The handle leaves `_multi` before the transfer's destructor
    // cleans it up.
    std::unique_ptr<HttpTransfer> transfer = std::move(_running.extract(id).mapped());
    curl_multi_remove_handle(_multi, transfer->Handle());
    return transfer;
}

void HttpWorker::Post(std::function<void()> command)
{
    {
        const std::lock_guard lock(_lock);
        _commands.push_back(std::move(command));
    }
    // libcurl allows this call from any thread. If no poll is waiting, the next one returns at
    // once.
    curl_multi_wakeup(_multi);
}

void HttpWorker::Run()
{
    IgnoreBrokenPipes();
    while (!_isStopping)
    {
        RunCommands();
        int count = 0;
        curl_multi_perform(_multi, &count);
        FinishDone();
        if (!_isStopping)
            curl_multi_poll(_multi, nullptr, 0, LONGEST_SLEEP, nullptr);
    }
    while (!_running.empty())
        Take(_running.begin()->first)->Fail("Canceled");
}

void HttpWorker::RunCommands()
{
    std::vector<std::function<void()>> commands;
    {
        const std::lock_guard lock(_lock);
        // The commands run without the lock, so one of them may post further ones.
        commands.swap(_commands);
    }
    for (const auto& command : commands)
        command();
}

void HttpWorker::FinishDone()
{
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left))
    {
        // Read now, since Take removes the handle and the message dies with that.
        const CURLcode result = message->data.result;
        void* number = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &number);
        const auto id = reinterpret_cast<uint64_t>(number);
        Report(id, Take(id)->Finish(result));
    }
}
}
