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

Task<std::optional<ResponseData>> _SendRequest(HttpRequest webRequest, int timeoutMilliseconds)
{
    HttpCall call = HttpClient::Send(std::move(webRequest));
    for (int64_t counted = 0; !call.IsDone() && counted <= timeoutMilliseconds; counted += POLL_MILLISECONDS)
    {
        Delay step(POLL_MILLISECONDS);
        co_await Until([&] { return call.IsDone() || step.Ready(); });
    }
    call.Cancel(); // The call may still be under way.
    if (!call.Answer().IsSuccess())
        co_return std::nullopt;
    co_return ResponseData{call.Answer().body};
}

bool IsPackaged(std::string_view url)
{
    const std::optional<Url> parts = Url::Parse(url);
    return parts && parts->IsPackagedFile();
}
}

Task<std::optional<ResponseData>> GetData(std::string url, int timeoutMilliseconds)
{
    return _SendRequest(HttpRequest::Get(std::move(url)), timeoutMilliseconds);
}

Task<std::optional<ResponseData>> GetPackagedData(std::string url, int timeoutMilliseconds)
{
    return _SendRequest(HttpRequest::GetPackaged(std::move(url)), timeoutMilliseconds);
}

Task<std::optional<ResponseTexture>> GetTexture(std::string url, int timeoutMilliseconds)
{
    const auto get = IsPackaged(url) ? GetPackagedData : GetData;
    std::optional<ResponseData> data = co_await get(url, timeoutMilliseconds);
    if (!data)
        co_return std::nullopt;
    Image image =
        co_await Background::Run([file = data->text] { return Image::Decode(file, Image::WEB_PIXELS); });
    if (image.IsEmpty())
        co_return std::nullopt;
    co_return ResponseTexture{std::move(*data), Texture(std::move(image))};
}
}
