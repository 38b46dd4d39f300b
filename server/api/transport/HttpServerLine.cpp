/*
 * Sends requests over HTTP and keeps the latest call for Cancel.
 */
#include "server/api/transport/HttpServerLine.h"

using namespace platform;

namespace game
{
ANSWERS(ServerLine, HttpServerLine)

void HttpServerLine::Send(HttpRequest request, Answered answered)
{
    _call = HttpClient::Send(std::move(request), std::move(answered));
}
}
