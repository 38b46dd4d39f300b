/*
 * Shows how long the next heart will take and sells two heart packages for coins. PrevOpen fills
 * in the offers, then subscribes to the heart timer and the heart count, which keep the labels and
 * the animation up to date. A press on an offer notes its kind in _buyType and goes through
 * BuyHeart to the server; success sets _isBuy and closes the popup. LastClose reads both fields to
 * choose the notice.
 */
#include "lobby/stage/buying/PopupHeartLack.h"

#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/rewards/RewardData.h"
#include "lobby/mail/PopupMail.h"
#include "lobby/stage/StagePopups.h"
#include "lobby/stage/buying/HeartAnim.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/model/time/HeartSimulator.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/Hearts.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using EAttrType = AttrHelper::EAttrType;

FIELDS(PopupHeartLack, TXT_FiveHeartCnt, TXT_NormalCoinCnt, TXT_FreeCoinCnt, TXT_LimitTime, TXT_Info,
       TXT_Timer, BTN_Normal, BTN_Limit, BTN_Mail, RTS_BG, _heartAnim, TXT_CurPieceBigCnt, TXT_CurPieceCnt,
       TXT_NextPieceBigCnt, TXT_NextPieceCnt, OnClickClose)
TEMPLATE(PopupHeartLack, "Prefab/Popup/PopupHeartLack")

namespace
{
constexpr Vec2 WITH_TWO_OFFERS{580, 800};
constexpr Vec2 WITH_ONE_OFFER{580, 660};
}

void PopupHeartLack::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupHeartLack::PrevOpen()
{
    QelPopup::PrevOpen();
    // With KEY_RETRY the popup lies over a stage, so the bar comes without background and plus
    // button.
    const bool inLobby = !GetParam<bool>(KEY_RETRY);
    GoodsTopUI::AddTo(*this, {.background = inLobby, .coin = true, .plus = inLobby});
    ShowOffers();
    // The lobby's bar is in sight above the popup, so both count down in the same frame.
    const auto& nextHeart = ServerModel::Instance().heartSimulator().nextHeartRemainSecondsObserable();
    // The value from the stream is ignored, because OnNewSecond reads the remaining seconds
    // itself.
    nextHeart.Subscribe(*this, [this](int) { OnNewSecond(); });
    FollowHearts();
    ShowPieces();
}

void PopupHeartLack::ShowOffers()
{
    const auto packages = StagePopups::PackagesOf(StagePopups::Category::HEART_SHOP);
    // The order of the packages matters: the first is the full set, the second the endless hearts.
    // With fewer than two, both buttons are hidden, so no press reaches a row that was not set.
    const bool hasOffers = packages.size() >= 2;
    const bool isEmpty = StagePopups::Shown(EAttrType::Heart) < 1;
    // The full set is sold at zero hearts only. With 0 hearts the panel is 800 high and has room
    // for both offers; with 3 it shrinks to 660 and just the endless hearts remain.
    RTS_BG->SetSize(isEmpty ? WITH_TWO_OFFERS : WITH_ONE_OFFER);
    BTN_Normal->GetObject().SetActive(hasOffers && isEmpty);
    BTN_Limit->GetObject().SetActive(hasOffers);
    if (!hasOffers)
        return;

    _maxHeart = packages[0];
    _limitHeart = packages[1];
    TXT_FiveHeartCnt->text = std::to_string(RewardData(_maxHeart->item_ids).reward_count);
    TXT_NormalCoinCnt->text = std::to_string(_maxHeart->cash);
    TXT_FreeCoinCnt->text = std::to_string(_limitHeart->cash);
    // The count is in minutes and is cut to whole hours: 120 gives "2h", and 90 gives "1h".
    TXT_LimitTime->text = Format("{0}h", RewardData(_limitHeart->item_ids).reward_count / 60);
}

void PopupHeartLack::FollowHearts()
{
    _heartAnim->SetInit();
    const auto changed = [this](int64_t count)
    {
        // A count equal to the one the animation holds is passed over, so it doesn't play without
        // a change.
        if (count != _heartAnim->prevHeartCnt)
            _heartAnim->HeartUpdate();
    };
    // There may be no stream for hearts; the animation then stays as SetInit left it.
    if (const Stream<int64_t>* hearts = AttrHelper::Instance()->GetAttrStream(EAttrType::Heart))
        hearts->Subscribe(*this, changed);
}

// The panel that offers room for one more heart stays hidden: nothing sells its pieces.
void PopupHeartLack::ShowPieces()
{
    constexpr int ROOM = 5;
    TXT_CurPieceBigCnt->text = std::to_string(ROOM);
    TXT_CurPieceCnt->text = std::to_string(ROOM);
    TXT_NextPieceBigCnt->text = std::to_string(ROOM + 1);
    TXT_NextPieceCnt->text = std::to_string(ROOM + 1);
}

void PopupHeartLack::OnNewSecond()
{
    const bool isFull = Hearts::AreFull();
    const int seconds = ServerModel::Instance().heartSimulator().NextHeartRemainSeconds();
    // With full hearts there is nothing to count down to, so a text takes the place of the time.
    TXT_Timer->text = isFull ? Locale("TEXT_MAX") : Hearts::TimerText(seconds);
    TXT_Info->text = Locale(isFull ? "TEXT_POSSESS_HEART" : "TEXT_NEXT_HEART");
}

void PopupHeartLack::OnButtonEvent(Button& button)
{
    if (&button == BTN_Mail.Get())
        PopupManager::Instance().ShowUnlessOpen<PopupMail>();
    else if (&button == BTN_Normal.Get())
    {
        // Set before BuyHeart, which may replace it with LACK_COIN by way of SendForCoins.
        _buyType = EBuyType::MAX;
        BuyHeart(*_maxHeart);
    }
    else if (&button == BTN_Limit.Get())
    {
        _buyType = EBuyType::FREE;
        BuyHeart(*_limitHeart);
    }
}

void PopupHeartLack::BuyHeart(const ServerStatics::ItemPackage& package)
{
    if (!StagePopups::CanAfford(package))
        return SendForCoins();
    const auto ended = [this](bool success)
    {
        if (!success)
            return ShowOffers(); // Their prices may have changed.
        // Has to be set before Close, because LastClose takes a purchase for done only if it is
        // true.
        _isBuy = true;
        Close();
    };
    // The package's category, written as text, stands where PopupGameItem passes its shop type.
    Server::Instance().apayment_package(CoverCall(*this, ended), package.id, std::to_string(package.category),
                                        1);
}

void PopupHeartLack::SendForCoins()
{
    // Over a stage the popup stays open and the coin shop is opened from here; in the lobby the
    // player goes to the shop page.
    if (GetParam<bool>(KEY_RETRY))
        return StagePopups::OpenCoinShop("HeartLack");
    _buyType = EBuyType::LACK_COIN;
    Lobby::GoToShopPage();
    PopupNoticeText::Toast(Locale("E_INVALID_COIN_VAL"));
}

// A notice that came any earlier would stand above this popup, and go with it.
void PopupHeartLack::LastClose()
{
    // Copied to a local before the base class ends the popup, so no field is read afterwards.
    // Without a purchase it is NONE, whichever button was pressed, and no notice appears.
    const EBuyType bought = _isBuy ? _buyType : EBuyType::NONE;
    QelPopup::LastClose();
    if (bought == EBuyType::MAX)
        PopupNoticeText::Toast(Locale("HEART_MAX_BUY"));
    else if (bought == EBuyType::FREE)
        PopupNoticeText::Toast(Locale("HEART_INFINITY_BUY"));
}
}
