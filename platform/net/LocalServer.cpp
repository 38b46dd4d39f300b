/*
 * Serves HTTP and websocket connections on the loopback address, with one coroutine for each
 * connection. Accept hands a new socket to Serve, which reads a request, has Answer find and call
 * the handler, and lets Write send the response, again and again while the connection is kept
 * alive. A request for an upgrade leaves this loop for ServeSocket, which lasts as long as the
 * websocket. The coroutines read `routes` and `sockets` on the server's thread without a lock, so
 * both maps must be filled before requests come.
 */
#include "platform/net/LocalServer.h"

#include "platform/device/Log.h"
#include "platform/net/SocketPipe.h"

#include <boost/asio/redirect_error.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/read.hpp>

#include <charconv>

namespace platform
{
namespace
{
namespace beast = boost::beast;
namespace http = beast::http;

using Message = SocketPipe::Request;
using Request = LocalServer::Request;
using Response = LocalServer::Response;

constexpr size_t PIECE_SIZE = 64 << 10;
constexpr size_t LONGEST_BODY = 64 << 20;

template <class Text>
std::string Copy(const Text& text) // Takes the library's own kind of text.
{
    return {text.data(), text.size()};
}

Request Read(const Message& message)
{
    Request request;
    request.method = Copy(message.method_string());
    const std::string target = Copy(message.target());
    // For "/a?x=1" the path is "/a" and the query "x=1". Without a question mark both positions
    // fall on the target's size, which leaves the query empty instead of letting substr throw.
    const size_t path = std::min(target.find('?'), target.size());
    request.path = target.substr(0, path);
    request.query = DecodeForm(std::string_view(target).substr(std::min(path + 1, target.size())));
    for (const auto& field : message)
        request.headers.Add(Copy(field.name_string()), Copy(field.value()));
    request.body = message.body();
    return request;
}

// The route of that path, else the nearest above it that takes all below.
template <class Route>
const Route* Find(const std::map<std::string, Route>& routes, std::string path)
{
    // "/a/b/c" is looked up as itself, then as "/a/b/", "/a/" and "/". A route "/a/b" without the
    // slash is not tried, since it takes just its own path.
    while (true)
    {
        if (const auto route = routes.find(path); route != routes.end())
            return &route->second;
        if (path.ends_with('/'))
            path.pop_back();
        const size_t slash = path.rfind('/');
        if (slash == std::string::npos)
            return nullptr;
        path.resize(slash + 1);
    }
}

// "bytes=100-" and "bytes=0-99".
void CutRange(const std::string& range, Response& response)
{
    constexpr std::string_view UNIT = "bytes=";
    if (!response.takesRanges || response.status != 200 || !range.starts_with(UNIT))
        return;
    const char* end = range.data() + range.size();
    size_t first = 0;
    // A number that is absent leaves its variable as it was. So "bytes=100-" on 250 bytes keeps
    // `last` at SIZE_MAX until it is cut to 249, and 150 bytes go out as "bytes 100-249/250".
    size_t last = SIZE_MAX;
    const char* dash = std::from_chars(range.data() + UNIT.size(), end, first).ptr;
    if (dash == end || *dash != '-')
        return;
    std::from_chars(dash + 1, end, last);

    const size_t size = response.body.size();
    const std::string total = '/' + std::to_string(size);
    // For an empty body this wraps around to SIZE_MAX, but `first >= size` then holds and gives
    // 416.
    last = std::min(last, size - 1);
    if (first >= size || last < first)
    {
        response.status = 416;
        response.headers.Add("Content-Range", "bytes *" + total);
        response.body.clear();
        return;
    }
    response.status = 206;
    response.headers.Add("Content-Range",
                         "bytes " + std::to_string(first) + '-' + std::to_string(last) + total);
    response.body = response.body.substr(first, last - first + 1);
}

std::string Head(const Response& response)
{
    const auto reason = http::obsolete_reason(static_cast<http::status>(response.status));
    std::string head = "HTTP/1.1 " + std::to_string(response.status) + ' ' + Copy(reason) + "\r\n";
    for (const auto& [name, value] : response.headers)
        head += name + ": " + value + "\r\n";
    // The length of the whole body, even if `breaksAfter` will send less: that is how the client
    // can tell that the answer was cut short.
    return head + "Content-Length: " + std::to_string(response.body.size()) + "\r\n\r\n";
}

Async<> Sleep(std::chrono::milliseconds time)
{
    Timer timer(co_await asio::this_coro::executor, time);
    co_await timer.async_wait(ASYNC);
}

// False if the connection has to end after it.
Async<bool> Write(Transport& stream, const Response& response)
{
    if (response.delay.count() > 0)
        co_await Sleep(response.delay);
    while (response.isHeld && response.isHeld())
        co_await Sleep(std::chrono::milliseconds(1));
    const std::string head = Head(response);
    co_await asio::async_write(stream, asio::buffer(head), ASYNC);

    // With `breaksAfter` at 100 and a body of 250, the head announces 250, 100 bytes follow, and
    // false ends the connection. A value beyond the body sends it whole but ends the connection
    // too.
    const size_t end = std::min(response.body.size(), response.breaksAfter.value_or(SIZE_MAX));
    for (size_t at = 0; at < end; at += PIECE_SIZE)
    {
        const auto piece = asio::buffer(response.body.data() + at, std::min(PIECE_SIZE, end - at));
        co_await asio::async_write(stream, piece, ASYNC);
        if (response.pause.count() > 0)
            co_await Sleep(response.pause);
    }
    co_return !response.breaksAfter;
}
}

class LocalServer::Service
{
public:
    // The acceptor binds here, so a port that is taken throws before the first coroutine starts.
    explicit Service(uint16_t port) : _acceptor(_thread.Context(), {asio::ip::address_v4::loopback(), port})
    {
        _thread.Start(Accept());
    }

    ~Service() { _thread.Stop(); }

    // Asked of the socket, since for port 0 the system has chosen the number.
    int Port() const { return _acceptor.local_endpoint().port(); }

    std::map<std::string, Handler> routes;
    std::map<std::string, SocketHandlers> sockets;

private:
    Async<> Accept()
    {
        while (true)
        {
            boost::system::error_code error;
            auto socket = co_await _acceptor.async_accept(asio::redirect_error(ASYNC, error));
            if (error) // Too many are open; some will end.
            {
                // Without the pause, a lasting failure would keep the loop spinning on the thread
                // that the open connections need.
                co_await Sleep(std::chrono::milliseconds(50));
                continue;
            }
            socket.set_option(asio::ip::tcp::no_delay(true), error); // A body doesn't wait behind its head.
            _thread.Start(Serve(Transport(std::move(socket))));
        }
    }

    // One connection to its end; an error is that end too.
    Async<> Serve(Transport stream)
    {
        // Outlives the single request: a read may already bring bytes of the next one, which the
        // next parser needs.
        beast::flat_buffer buffer;
        bool goesOn = true;
        while (goesOn)
        {
            http::request_parser<http::string_body> parser;
            parser.body_limit(LONGEST_BODY);
            co_await http::async_read(stream, buffer, parser, ASYNC);
            const Message message = parser.release();
            if (beast::websocket::is_upgrade(message))
            {
                co_await ServeSocket(std::move(stream), message);
                co_return;
            }
            const Response response = Answer(Read(message));
            const bool isWhole = co_await Write(stream, response);
            goesOn = isWhole && message.keep_alive();
        }
    }

    // A handler runs to its end on the server's thread, so a slow one holds up the other
    // connections. A std::exception from it becomes a 500 with its text, and the connection can go
    // on.
    Response Answer(const Request& request) const
    {
        const Handler* handler = Find(routes, request.path);
        if (!handler)
            return {404, "No route " + request.path};
        try
        {
            Response response = (*handler)(request);
            CutRange(request.headers.Get("Range"), response);
            return response;
        }
        catch (const std::exception& error)
        {
            Log::Exception(request.path);
            return {500, error.what()};
        }
    }

    Async<> ServeSocket(Transport stream, const Message& message)
    {
        const Request request = Read(message);
        const SocketHandlers* handlers = Find(sockets, request.path);
        if (!handlers)
        {
            co_await Write(stream, {404});
            co_return;
        }
        if (handlers->admits && !handlers->admits(request))
        {
            co_await Write(stream, {403});
            co_return;
        }
        // Shared, because handlers may keep the peer, and the pipe's writing holds on to it
        // through shared_from_this.
        const auto peer = std::make_shared<SocketPipe>(std::move(stream));
        co_await peer->Accept(message);
        Call(handlers->opened, peer, request);
        try
        {
            co_await peer->Read([&](const std::string& received, bool isText)
                                { Call(handlers->received, peer, received, isText); });
        }
        catch (const boost::system::system_error&)
        {
            // The other side went without closing.
        }
        // Reached after a proper closing and after a broken connection alike.
        Call(handlers->closed, peer);
    }

    template <class Handler, class... Args>
    static void Call(const Handler& handler, const Args&... args)
    {
        try
        {
            if (handler)
                handler(args...);
        }
        catch (...)
        {
            Log::Exception("websocket handler");
        }
    }

    IoThread _thread;
    asio::basic_socket_acceptor<asio::ip::tcp, Executor> _acceptor;
};

std::string Request::Field(std::string_view name) const
{
    // The query comes first, so its field hides one of the same name in the body. The body is
    // decoded anew at each call.
    for (const HttpForm& form : {query, DecodeForm(body)})
    {
        if (const std::string* field = FindField(form, name))
            return *field;
    }
    return {};
}

LocalServer::LocalServer(uint16_t port) : _service(std::make_unique<Service>(port)) {}

LocalServer::~LocalServer() = default;

void LocalServer::Route(std::string path, Handler handler)
{
    _service->routes[std::move(path)] = std::move(handler);
}

void LocalServer::Socket(std::string path, SocketHandlers handlers)
{
    _service->sockets[std::move(path)] = std::move(handlers);
}

int LocalServer::Port() const
{
    return _service->Port();
}

std::string LocalServer::Url(std::string_view target) const
{
    return "http://127.0.0.1:" + std::to_string(Port()) + std::string(target);
}

std::string LocalServer::SocketUrl(std::string_view target) const
{
    return "ws://127.0.0.1:" + std::to_string(Port()) + std::string(target);
}
}
