/*
 * Gives each kind of answer two parts: a struct with the fields of its "data" object, and a result
 * type whose getters read them through Data(). A missing key or a missing object reads as the
 * default written here, so a getter returns a value even for a failed request. Whoever must tell a
 * failure from a real zero, false or empty text has to ask HasError first.
 */
#pragma once

#include "native/messages/NativeEnums.h"
#include "native/messages/QelNativeResult_Base.h"

#include <vector>

namespace game
{
// The "data" objects of the answers below, with what a missing key reads as.
namespace NativeData
{
struct Alert
{
    // Not a button's index, so an answer without data is never taken for OKAY, which is 0.
    int button = -1;
    JSON_FIELDS(button)
};
struct PushId
{
    std::string registration_id;
    JSON_FIELDS(registration_id)
};
struct Scheme
{
    std::string scheme_data;
    JSON_FIELDS(scheme_data)
};
struct Network
{
    std::string network_type;
    JSON_FIELDS(network_type)
};
struct Keychain
{
    // Parse drops the text "empty", so a stored value of just that word reads as no value.
    std::string value;
    JSON_FIELDS(value)
};
struct Language
{
    std::string language;
    JSON_FIELDS(language)
};
struct AppleLogin
{
    std::string id;
    std::string email;
    std::string user_full_name;
    JSON_FIELDS(id, email, user_full_name)
};
struct Installed
{
    bool installed = false;
    JSON_FIELDS(installed)
};
struct FreeStorage
{
    // Zero stands both for a full storage and for an answer without a size.
    int size = 0;
    JSON_FIELDS(size)
};
struct UpdateDownload
{
    bool is_downloaded = false;
    JSON_FIELDS(is_downloaded)
};
struct Ungranted
{
    std::vector<std::string> permissions;
    JSON_FIELDS(permissions)
};
struct Grant
{
    // A missing status counts as denied, and Type() treats a number without a name the same way.
    EPermissionGrantType status = EPermissionGrantType::DENIED;
    JSON_FIELDS(status)

    EPermissionGrantType Type() const { return KnownOr(status, EPermissionGrantType::DENIED); }
};
struct Grants
{
    std::vector<Grant> result;
    JSON_FIELDS(result)
};
}

struct QelNativeResult_ShowAlert : QelNativeResult<NativeData::Alert>
{
    static constexpr int OKAY = 0;
    int ButtonIndex() const { return Data().button; }
};

struct QelNativeResult_PushId : QelNativeResult<NativeData::PushId>
{
    std::string PushId() const { return Data().registration_id; }
};

struct QelNativeResult_SchemeData : QelNativeResult<NativeData::Scheme>
{
    std::string SchemeData() const { return Data().scheme_data; }
};

struct QelNativeResult_Network : QelNativeResult<NativeData::Network>
{
    std::string NetworkType() const { return Data().network_type; }
};

// Answers the requests for shared values, too.
struct QelNativeResult_KeychainValue : QelNativeResult<NativeData::Keychain>
{
    std::string Value() const { return Data().value; }
};

struct QelNativeResult_Language : QelNativeResult<NativeData::Language>
{
    std::string Language() const { return Data().language; }
};

// QelNativeAppleAccountData::Set copies these three texts into the account, but only if the login
// has no error.
struct QelNativeResult_LoginAppleAccount : QelNativeResult<NativeData::AppleLogin>
{
    std::string Id() const { return Data().id; }
    std::string Email() const { return Data().email; }
    std::string UserFullName() const { return Data().user_full_name; }
};

struct QelNativeResult_Installed : QelNativeResult<NativeData::Installed>
{
    bool IsInstalled() const { return Data().installed; }
};

struct QelNativeResult_FreeStorageSize : QelNativeResult<NativeData::FreeStorage>
{
    int Size() const { return Data().size; } // In megabytes.
};

struct QelNativeResult_InAppUpdateDownloaded : QelNativeResult<NativeData::UpdateDownload>
{
    bool IsDownloaded() const { return Data().is_downloaded; }
};

struct QelNativeResult_AllUngrantedPermissions : QelNativeResult<NativeData::Ungranted>
{
    // An empty list means either that the phone named no permission or that the answer had no
    // data.
    std::vector<std::string> Permissions() const { return Data().permissions; }
};

struct QelNativeResult_PermissionGrantType : QelNativeResult<NativeData::Grant>
{
    EPermissionGrantType GrantType() const { return Data().Type(); }
};

struct QelNativeResult_RequestPermissions : QelNativeResult<NativeData::Grants>
{
    // In the order of the request.
    std::vector<EPermissionGrantType> GrantTypes() const
    {
        // An entry with an unknown number becomes DENIED instead of being left out, so that the
        // positions still match the permissions asked for.
        std::vector<EPermissionGrantType> types;
        for (const NativeData::Grant& grant : Data().result)
            types.push_back(grant.Type());
        // Empty if the answer had no data, so check the size before using the request's indexes on
        // it.
        return types;
    }
};
}
