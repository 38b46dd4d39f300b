#pragma once

#include "server/api/IQelServerBase.h"
#include "server/api/QelServer.h"

namespace game
{
// The door to the game server. Answers go into the client's model before the callback hears of them.
//
//     Server& server = Server::Instance();
//     server.stage_info([](bool success) { ... });
//
//     JsonNode calls = JsonNode::Array();
//     calls.Add(server.stage_attr_set({}, stage, attributes, true));
//     calls.Add(server.stage_info_set({}, stage + 1, episode, true, true));
//     server.batch([](bool success) { ... }, calls);
class Server final : public QelServer, public IQelServerBase
{
public:
    // What `aitem_use` gets as the season of an item that is used for a stage. For all others it gets 0.
    static constexpr int SEASON_OF_STAGE_ITEMS = 1;

    static Server& Instance();

    // The captured calls in one request, which the server runs in their order.
    void batch(Callback callback, request::Json calls);

    // ---- In place of the builders of the same names: these know the device and the player
    void init(Callback callback, const Text& localSavedVersion, const Flag& reinit = false);
    void init_re(Callback callback);

    // ---- Beside them
    using QelServer::userAttr_heart_sync;

    void YadGetPlatform(Done done, Text platform, Text platformId) override;
    void YadGetPlatformsByServerPID(Done done, Text serverPId) override;
    void YadNewPlatform(Done done, Text platform, Text platformId, Text country) override;
    void YadAddPlatform(Done done, Text platform, Text platformId, Text country, Text platformOld,
                        Text platformIdOld) override;
    void YadGetUserInfo(Done done, Text platform, Text platformId) override;
    void YadDelGuest(Done done, Text platform, Text platformId) override;
    void Init(Done done, Text localSavedVersions) override;
    void InitRe(Done done) override;
    void UserProfile(Done done) override;
    void UserProfileUpdate(Done done, Text name, Text myWord, Text imgUrl, Text imgUrlEx, Number imgVisible,
                           Number gender, Text etc, Number flag) override;
    void RegisterPushtoken(Done done, Text os, Text token) override;
    void RegisterPushtokenDisable(Done done, Flag disabled, Flag pushAgree) override;

    // ---- Given by the interface, not used by the game
    // These four stand in place of the builders of the same names.
    void init_session(Callback callback);
    void register_(Callback callback);
    void reward_sleepuser(Callback callback, Number reward_user_id);
    platform::JsonNode stage_reset(Callback callback, const Flag& isBatch = false);

    platform::JsonNode userAttr_Item_add(Callback callback, Number itemID, Number itemCnt,
                                         Flag isBatch = false);
    // With the time as a text this is USERATTR_SYNC; with a number, USERATTR_HEART_SYNC.
    platform::JsonNode userAttr_heart_sync(Callback callback, Number heart, Text heart_tm,
                                           const Flag& isBatch = false);
};
}
