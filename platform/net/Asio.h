#pragma once

// What the websocket and server sources share; it is heavy, so no other header includes it.

// This version of the library doesn't know yet that the compiler has coroutines.
#define BOOST_ASIO_HAS_CO_AWAIT 1

#include <utility>

#include <boost/asio/awaitable.hpp>
#include <boost/asio/basic_waitable_timer.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/use_awaitable.hpp>

#include <chrono>
#include <thread>

namespace platform
{
namespace asio = boost::asio;

// One kind of executor for all keeps the library's templates small.
using Executor = asio::io_context::executor_type;
using Socket = asio::basic_stream_socket<asio::ip::tcp, Executor>;
using Timer = asio::basic_waitable_timer<std::chrono::steady_clock,
                                         asio::wait_traits<std::chrono::steady_clock>, Executor>;

// What a coroutine on a network thread gives, and how it waits for the library.
template <class T = void>
using Async = asio::awaitable<T, Executor>;
inline constexpr asio::use_awaitable_t<Executor> ASYNC;

// A thread that serves connections until it is stopped.
class IoThread
{
public:
    IoThread() : _thread([this] { _context.run(); }) {}
    ~IoThread() { Stop(); }

    void Stop()
    {
        _context.stop();
        if (_thread.joinable())
            _thread.join();
    }
    asio::io_context& Context() { return _context; }
    void Start(Async<> task) { asio::co_spawn(_context, std::move(task), asio::detached); }

private:
    asio::io_context _context{1};
    asio::executor_work_guard<Executor> _work{_context.get_executor()};
    std::thread _thread;
};
}
