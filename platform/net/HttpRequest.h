#pragma once

#include "platform/net/HttpForm.h"
#include "platform/net/HttpHeaders.h"

#include <chrono>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace platform
{
enum class HttpOutcome
{
    NO_ANSWER,    // No connection, timed out, canceled or broken off.
    ERROR_STATUS, // The server answered with a status from 400 on, or a redirection that leads nowhere.
    ANSWER,
};

struct HttpAnswer
{
    HttpOutcome outcome = HttpOutcome::NO_ANSWER;
    int status = 0; // 200 for files of this device
    HttpHeaders headers;
    int64_t length = -1; // The length of the body as announced; -1 if it wasn't.
    std::string body;    // The bytes as they were sent, never inflated. Empty if a sink took them.
    std::string error;   // What went wrong, with the status if there was one. Empty for an answer.
    bool timedOut = false;

    bool IsSuccess() const { return outcome == HttpOutcome::ANSWER; }
};

// Takes a long body while it arrives. All its calls come on the network's thread, which serves
// every transfer: they must be brief. One that throws ends the transfer.
class HttpSink
{
public:
    static constexpr size_t PIECE_SIZE = 64 << 10;

    virtual ~HttpSink() = default;
    // A successful answer has begun; its body is still to come.
    virtual void OnBegin(const HttpAnswer& head) {}
    // A piece of PIECE_SIZE; the last one may be smaller.
    virtual void OnPiece(std::string_view bytes) = 0;
    // Called once, however it ended, and before the main thread hears of it.
    virtual void OnEnd(const HttpAnswer& answer) {}
};

struct HttpRequest
{
    static constexpr size_t USUAL_BODY_LIMIT = 64 << 20;
    static constexpr int STALL_SECONDS = 15;

    std::string url; // An address with https; http as NetRules allow; file if `readsFiles`.
    std::string method = "GET";
    HttpHeaders headers;
    std::string body;
    std::string range; // A range of bytes: "0-99", or "1000-" for all from there on.
    // 0 sets no limit: a slow transfer goes on, and one that has brought nothing for STALL_SECONDS is ended.
    std::chrono::milliseconds timeout{};
    bool timeoutByFrames = false;   // Counts both in the game's frame time, which stands still with the game.
    std::shared_ptr<HttpSink> sink; // Takes the body of a successful answer.
    // The limit for an answer that is held in memory; a longer one is none.
    size_t bodyLimit = USUAL_BODY_LIMIT;
    bool readsFiles = false;

    static HttpRequest Get(std::string url, std::chrono::milliseconds timeout = {});
    // Works like Get, and the address may be a file's. Never for an address that came from outside.
    static HttpRequest GetPackaged(std::string url, std::chrono::milliseconds timeout = {});
    static HttpRequest Post(std::string url, const HttpForm& form, std::chrono::milliseconds timeout = {});
    static HttpRequest Post(std::string url, std::string body, std::string contentType);
};
}
