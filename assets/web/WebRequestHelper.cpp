/*
 * Sends requests and turns their answers into text or textures. Both kinds go through
 * _SendRequest, which waits in short steps and gives up once its count has passed the time-out.
 * GetTexture also limits the body's size, decodes it in the background, and reports whether a
 * failure may be temporary.
 */
#include "assets/web/WebRequestHelper.h"

#include "platform/draw/pictures/Image.h"
#include "platform/net/HttpClient.h"
#include "platform/net/Url.h"
#include "platform/time/Background.h"

namespace game::WebRequestHelper
{
using namespace platform;

namespace
{
constexpr int POLL_MILLISECONDS = 33;

Task<HttpAnswer> _SendRequest(HttpRequest webRequest, int timeoutMilliseconds)
{
    HttpCall call = HttpClient::Send(std::move(webRequest));
    // The count is compared before each wait, so 100 ms allow four waits, at 0, 33, 66 and 99, and
    // a time-out of 0 still allows one.
    for (int64_t counted = 0; !call.IsDone() && counted <= timeoutMilliseconds; counted += POLL_MILLISECONDS)
    {
        Delay step(POLL_MILLISECONDS);
        co_await Until([&] { return call.IsDone() || step.Ready(); });
    }
    const bool isSilent = !call.IsDone();
    call.Cancel();
    HttpAnswer answer = call.Answer();
    // Keeps a time-out that the answer reports itself.
    answer.timedOut |= isSilent;
    co_return answer;
}

Task<std::optional<ResponseData>> Get(HttpRequest request, int timeoutMilliseconds)
{
    HttpAnswer answer = co_await _SendRequest(std::move(request), timeoutMilliseconds);
    if (!answer.IsSuccess())
        co_return std::nullopt;
    co_return ResponseData{std::move(answer.body)};
}

bool IsPackaged(std::string_view url)
{
    const std::optional<Url> parts = Url::Parse(url);
    return parts && parts->IsPackagedFile();
}
}

Task<std::optional<ResponseData>> GetData(std::string url, int timeoutMilliseconds)
{
    return Get(HttpRequest::Get(std::move(url)), timeoutMilliseconds);
}

Task<std::optional<ResponseData>> GetPackagedData(std::string url, int timeoutMilliseconds)
{
    return Get(HttpRequest::GetPackaged(std::move(url)), timeoutMilliseconds);
}

Task<TextureAnswer> GetTexture(std::string url, int timeoutMilliseconds)
{
    HttpRequest request = IsPackaged(url) ? HttpRequest::GetPackaged(url) : HttpRequest::Get(url);
    request.bodyLimit = Image::WEB_BYTES;
    HttpAnswer answer = co_await _SendRequest(std::move(request), timeoutMilliseconds);
    // One that is too large has begun well, and isn't to be fetched again and again.
    constexpr int OUT_OF_ORDER = 500;
    TextureAnswer texture;
    // Status 0 or 503 may pass; 404 won't, and neither will a 200 whose body can't be decoded. Set
    // before the first return, so that failures carry it too.
    texture.mayComeLater = answer.status == 0 || answer.status >= OUT_OF_ORDER;
    texture.timedOut = answer.timedOut;
    if (!answer.IsSuccess())
        co_return texture;
    // The task gets its own copy of the body, because the original is moved into the result
    // afterwards.
    Image image =
        co_await Background::Run([file = answer.body] { return Image::Decode(file, Image::WEB_PIXELS); });
    if (!image.IsEmpty())
        texture.emplace(ResponseTexture{{std::move(answer.body)}, Texture(std::move(image))});
    co_return texture;
}
}
