// What the button of a mail does. Rows are used again, so its callbacks take along what they need.
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/mail/MailItemCell.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/time/Time.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/ServerAppPort.h"
#include "server/api/calls/Unseen.h"
#include "server/records/mail/Message.h"
#include "services/ads/AdManager.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/Hearts.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/rewards/PopupReward.h"

namespace game
{
using QELCommon::Hash;
using Kind = ServerStatics::Message;

void MailItemCell::OnClickMail()
{
    constexpr double SECOND_TAP = 0.5; // second
    if (!IsValidMail())
        return;
    // Once one is taken, the list goes back to its start, and an ad may have come below his finger.
    const bool isGift = _messageData->btn == Kind::BA_ACCEPT || _messageData->btn == Kind::BA_ACCEPT_POPUP;
    if (!isGift && platform::Time::UnscaledNow() - _popup->latestTake < SECOND_TAP)
        return;
    if (_messageData->btn == Kind::BA_AD_WATCH)
        return WatchAd();
    LobbyScene& lobby = *LobbyScene::Instance();
    if (_messageData->btn == Kind::BA_FAMILY_MOVE)
        lobby.OnMoveScreen(EPageType::FAMILY);
    else if (_messageData->btn == Kind::BA_UPDATE)
        ServerAppPort::Current().GotoMarket();
    else
        return Accept();
    if (lobby.CurrSceneType() != EScene::LOBBY) // A popup below asks how the stage goes on.
        return _popup->Close();
    // The mailbox does this when it closes, but not when it is cleared away.
    lobby.TopUI->CheckNewMessage();
    PopupManager::Instance().Clear();
}

bool MailItemCell::IsValidMail()
{
    if (!_message)
        return false;
    if (!IsHeart() || !Hearts::AreFull())
        return true;
    Hearts::TellFull(IMG_Background->GetObject().WorldPosition().y);
    return false;
}

void MailItemCell::WatchAd()
{
    const auto watched = [popup = _popup, id = _message->id()](bool earned)
    {
        if (!earned)
            AdManager::TellFailure();
        else if (popup)
            popup->RemoveMessage({id}, true);
    };
    LobbyScene::Instance()->TopUI->advertisement = nullptr;
    AdManager::Instance().WatchAdvertisement(_message->adStaticData, watched);
}

void MailItemCell::Accept()
{
    HashtablePtr reward;
    if (_messageData->btn == Kind::BA_ACCEPT_POPUP && !_rewardListInPopup.empty())
        reward = Hash(PopupReward::KEY_REWARD_DATA, _rewardListInPopup);
    if (reward && !_popupText.empty())
        reward->Set(PopupReward::KEY_REWARD_DEC, _popupText);
    const auto accepted = [popup = _popup, id = _message->id(), reward](bool success)
    {
        if (!success)
            return;
        TakeGranted(); // The letter has told what it brings.
        if (reward)
            PopupManager::Instance().Show<PopupReward>({}, {}, reward);
        popup->RemoveMessage({id}, true);
        popup->latestTake = platform::Time::UnscaledNow();
        Server::Instance().message_stat(request::Unseen());
    };
    Server::Instance().message_accept(CoverCall(*_popup, accepted), std::vector{_message->id()}, {});
}
}
