#pragma once

#include "platform/time/Wait.h"

#include <functional>
#include <future>
#include <memory>

namespace platform
{
template <class T>
class BackgroundWait final : public Wait
{
public:
    explicit BackgroundWait(std::future<T> result) : _result(std::move(result)) {}
    // Never in the frame of the call, however quick the thread is.
    bool Ready() override
    {
        return _nextFrame.Ready() && _result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    T await_resume() { return _result.get(); }

private:
    NextFrame _nextFrame;
    std::future<T> _result;
};

// A thread for work that would hold up a frame, such as decoding or writing a file.
//
//   const Image image = co_await Background::Run([file] { return Image::Decode(file); });
//
// The work owns all that it touches. It is done in the order of the calls, whether or not anybody
// still waits, and before the world has ended. What it throws reaches whoever awaits it.
class Background
{
public:
    template <class Work, class Result = std::invoke_result_t<Work&>>
    [[nodiscard]] static BackgroundWait<Result> Run(Work work)
    {
        const auto job = std::make_shared<std::packaged_task<Result()>>(std::move(work));
        std::future<Result> result = job->get_future();
        Queue([job] { (*job)(); });
        return BackgroundWait<Result>(std::move(result));
    }

    static bool IsIdle(); // True if all work so far is done.

private:
    static void Queue(std::function<void()> job);
};
}
