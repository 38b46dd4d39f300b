#pragma once

#include "account/EErrorCode.h"

#include <any>
#include <optional>
#include <string>

namespace game::QelAccount
{
struct ErrorData
{
    EErrorCode Code = EErrorCode::ERROR_UNKNOWN;
    int32_t PlatformErrorCode = 0; // The login platform's own code.
    std::string Message{};         // A text for developers.
};

// How an operation of the account has ended. A success may carry an error too: a platform answers so
// for what it doesn't offer.
struct ResultData
{
    bool IsSuccess = false;
    std::optional<ErrorData> Error{};
    std::any AdditionalData{};

    static ResultData Success() { return {true}; }
    static ResultData SuccessWith(EErrorCode code, std::string message, int32_t platformErrorCode = 0);
    static ResultData Failure(EErrorCode code, std::string message, int32_t platformErrorCode = 0);

    bool HasError() const { return Error.has_value(); }
    bool Is(EErrorCode code) const { return Error && Error->Code == code; }
    std::string ToString() const;
};

// How the start of a login platform has ended.
struct PlatformInitResult : ResultData
{
    PlatformInitResult(ResultData result) : ResultData(std::move(result)) {}

    // The player has to sign in anew, whether the start counts as a success or not.
    bool IsExpiredToken() const;
};
}
