/*
 * Carries the calls of IQelServerBase over to the lower-case functions that build them. Init and
 * InitRe reach Server's own versions, which add device and account; the others reach the builders
 * inherited from QelServer. Arguments are matched by place alone, and isBatch keeps its default of
 * false, so each call is queued and not captured.
 */
#include "server/api/Server.h"

namespace game
{
void Server::YadGetPlatform(Done done, Text platform, Text platformId)
{
    yad_platform(std::move(done), std::move(platform), std::move(platformId));
}

void Server::YadGetPlatformsByServerPID(Done done, Text serverPId)
{
    yad_platform_list(std::move(done), std::move(serverPId));
}

void Server::YadNewPlatform(Done done, Text platform, Text platformId, Text country)
{
    yad_platform_new(std::move(done), std::move(platform), std::move(platformId), std::move(country));
}

void Server::YadAddPlatform(Done done, Text platform, Text platformId, Text country, Text platformOld,
                            Text platformIdOld)
{
    // Five texts in a row: swapping two of them would still compile, so their order has to follow
    // the call's line in the catalogue.
    yad_platform_add(std::move(done), std::move(platform), std::move(platformId), std::move(country),
                     std::move(platformOld), std::move(platformIdOld));
}

void Server::YadGetUserInfo(Done done, Text platform, Text platformId)
{
    yad_platform_userinfo(std::move(done), std::move(platform), std::move(platformId));
}

void Server::YadDelGuest(Done done, Text platform, Text platformId)
{
    yad_guest_del(std::move(done), std::move(platform), std::move(platformId));
}

void Server::Init(Done done, Text localSavedVersions)
{
    // Names differ only in case. Calling Init here instead would never return.
    init(std::move(done), localSavedVersions);
}

void Server::InitRe(Done done)
{
    init_re(std::move(done));
}

void Server::UserProfile(Done done)
{
    userProfile(std::move(done));
}

void Server::UserProfileUpdate(Done done, Text name, Text myWord, Text imgUrl, Text imgUrlEx,
                               Number imgVisible, Number gender, Text etc, Number flag)
{
    // myWord is left out, so the arguments after name move up by one place against this function's
    // own list.
    userProfile_update(std::move(done), std::move(name), std::move(imgUrl), std::move(imgUrlEx),
                       std::move(imgVisible), std::move(gender), std::move(etc), std::move(flag));
}

void Server::RegisterPushtoken(Done done, Text os, Text token)
{
    register_pushtoken(std::move(done), std::move(os), std::move(token));
}

void Server::RegisterPushtokenDisable(Done done, Flag disabled, Flag pushAgree)
{
    register_pushtoken_disable(std::move(done), std::move(disabled), std::move(pushAgree));
}
}
