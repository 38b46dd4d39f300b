/*
 * Puts the start parameters into one line of text. For TestUserData, Server and ServerModel it
 * tells just whether they are set: a null Server appears as false.
 */
#include "account/InitParam.h"

#include "platform/data/Format.h"

namespace game::QelAccount
{
std::string InitParam::ToString() const
{
    return platform::Format(
        "IsEditorMode: {0}, TestUserData: {1}, Server: {2}, ServerModel: {3}, Country: {4}, "
        "DeviceUniqueId: {5}, Deploy: {6}, LineScheme: {7}, LineGcmId: {8}, FacebookAppId: {9}",
        IsEditorMode, TestUserData != nullptr, Server != nullptr, ServerModel != nullptr, Country,
        DeviceUniqueId, Deploy, LineScheme, LineGcmId, FacebookAppId);
}
}
