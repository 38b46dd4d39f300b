#pragma once

#include "platform/net/HttpForm.h"
#include "platform/net/HttpHeaders.h"
#include "platform/net/SocketEnd.h"

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace platform
{
// A small HTTP and websocket server that only this machine reaches: for tests, and for what stands
// in for real services. All handlers run one at a time on the server's own thread. Routes are set
// before the first request.
//
//   LocalServer server;
//   server.Route("/hello", [](const auto& request) { return "Hello, " + request.Field("name"); });
//   HttpClient::Send(HttpRequest::Get(server.Url("/hello?name=bear")));
class LocalServer
{
public:
    struct Request
    {
        std::string method;
        std::string path;
        HttpForm query;
        HttpHeaders headers;
        std::string body;

        // A field of the query, else of the form in the body; empty if there is none.
        std::string Field(std::string_view name) const;
    };

    struct Response
    {
        Response(std::string text = {}) : body(std::move(text)) {}
        Response(const char* text) : body(text) {}
        Response(int code, std::string text = {}) : status(code), body(std::move(text)) {}

        int status = 200;
        HttpHeaders headers;
        std::string body;
        bool takesRanges = true; // A request for a part of the body gets that part.

        // What a bad connection does to it.
        std::chrono::milliseconds delay{}; // The time before it begins.
        // The answer begins only when this says no. It is asked every millisecond.
        std::function<bool()> isHeld;
        std::chrono::milliseconds pause{}; // Comes after every 64 KiB.
        std::optional<size_t> breaksAfter; // The connection breaks after so many bytes of the body.
    };

    using Handler = std::function<Response(const Request&)>;

    struct SocketHandlers
    {
        using Peer = std::shared_ptr<SocketEnd>;    // The same for one connection from opened to closed.
        std::function<bool(const Request&)> admits; // If unset, anyone is admitted.
        std::function<void(const Peer&, const Request&)> opened;
        std::function<void(const Peer&, const std::string& message, bool isText)> received;
        std::function<void(const Peer&)> closed;
    };

    explicit LocalServer(uint16_t port = 0); // 0 takes a free port. Throws if the port is taken.
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    // A path that ends in "/" also takes all below it that have no route of their own.
    void Route(std::string path, Handler handler);
    void Socket(std::string path, SocketHandlers handlers);

    int Port() const;
    std::string Url(std::string_view target = "/") const;       // An address with http.
    std::string SocketUrl(std::string_view target = "/") const; // An address with ws.

private:
    class Service;
    std::unique_ptr<Service> _service;
};
}
