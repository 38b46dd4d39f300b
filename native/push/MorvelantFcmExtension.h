#pragma once

#include "native/push/IQelFcmBase.h"

namespace game
{
// Keeps the device's push token, and each player's choice whether he wants what is pushed to all.
class MorvelantFcmExtension final : public IQelFcmBase
{
public:
    static constexpr std::string_view PRF_TOKEN_KEY = "QelFcmInit.PUSH_TOKEN";
    static constexpr std::string_view PRF_SUBSCRIBED_KEY = "QelFcmInit.SUBSCRIBED_STATUS";

    NAMED_MEMBER_ENUM(ESubscribed, int, NONE, SUBSCRIBED, UNSUBSCRIBED);

    static MorvelantFcmExtension& Instance();
    // "all_aos_service" and the like; empty, with an error in the log, on what is no phone.
    static std::string TOPIC_ALL();

    EFirebaseAvaiable firebaseStatus = EFirebaseAvaiable::NONE; // The result of the last check.

    void Initialize() override;
    void CheckFirebase(std::function<void(EFirebaseAvaiable)> doneCallback) override;
    void SubscribeAllUser() override; // Does nothing if the player has chosen UNSUBSCRIBED.
    void UnsubscribeAllUser() override;
    std::string GetFcmToken() const override;

    ESubscribed SubscribedStatus() const;
    // UNSUBSCRIBED also leaves the topic; joining it takes SubscribeAllUser.
    void SetSubscribedStatus(ESubscribed value);
};
}
