#pragma once

#include "server/api/calls/Arguments.h"

namespace game
{
// The calls of the account module and of start-up. None of them can be part of a batch.
class IQelServerBase
{
public:
    using Done = request::Callback;
    using Text = request::Text;
    using Number = request::Number;
    using Flag = request::Flag;

    // ---- Which player a login platform's id stands for
    virtual void YadGetPlatform(Done done, Text platform, Text platformId) = 0;
    virtual void YadGetPlatformsByServerPID(Done done, Text serverPId) = 0;
    virtual void YadNewPlatform(Done done, Text platform, Text platformId, Text country) = 0;
    virtual void YadAddPlatform(Done done, Text platform, Text platformId, Text country, Text platformOld,
                                Text platformIdOld) = 0;
    virtual void YadGetUserInfo(Done done, Text platform, Text platformId) = 0;
    virtual void YadDelGuest(Done done, Text platform, Text platformId) = 0;

    // ---- Start-up
    // Fails while nobody is signed in. The versions are those of the static tables, as JSON text.
    virtual void Init(Done done, Text localSavedVersions) = 0;
    virtual void InitRe(Done done) = 0;
    virtual void UserProfile(Done done) = 0;
    // The server has no place for `myWord`.
    virtual void UserProfileUpdate(Done done, Text name, Text myWord, Text imgUrl, Text imgUrlEx,
                                   Number imgVisible, Number gender, Text etc, Number flag) = 0;
    virtual void RegisterPushtoken(Done done, Text os, Text token) = 0;
    virtual void RegisterPushtokenDisable(Done done, Flag disabled, Flag pushAgree) = 0;

protected:
    ~IQelServerBase() = default;
};
}
