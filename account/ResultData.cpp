#include "account/ResultData.h"

#include "platform/data/Format.h"

namespace game::QelAccount
{
ResultData ResultData::SuccessWith(EErrorCode code, std::string message, int32_t platformErrorCode)
{
    return {true, ErrorData{code, platformErrorCode, std::move(message)}};
}

ResultData ResultData::Failure(EErrorCode code, std::string message, int32_t platformErrorCode)
{
    return {false, ErrorData{code, platformErrorCode, std::move(message)}};
}

std::string ResultData::ToString() const
{
    if (!Error)
    {
        return platform::Format("Success: {0}, HasError: false, HasAdditionalData: {1}", IsSuccess,
                                AdditionalData.has_value());
    }
    return platform::Format(
        "Success: {0}, HasError: true, ErrorCode: {1}, PlatformErrorCode: {2}, HasAdditionalData: {3}",
        IsSuccess, Error->Code, Error->PlatformErrorCode, AdditionalData.has_value());
}

bool PlatformInitResult::IsExpiredToken() const
{
    return Is(EErrorCode::EXPIRED_TOKEN) || Is(EErrorCode::INVALID_TOKEN) || Is(EErrorCode::UNKNOWN_TOKEN);
}
}
