#pragma once

// What the websocket and server sources share; it is heavy, so no other header includes it.

// This version of the library doesn't know yet that the compiler has coroutines.
#define BOOST_ASIO_HAS_CO_AWAIT 1

#include <utility>

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/websocket/stream.hpp>

#include <thread>

namespace platform
{
namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::awaitable;
using asio::use_awaitable;
using asio::ip::tcp;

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

private:
    asio::io_context _context{1};
    asio::executor_work_guard<asio::io_context::executor_type> _work{_context.get_executor()};
    std::thread _thread;
};
}
