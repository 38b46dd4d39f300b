/*
 * Declares the popup for a player who is out of hearts. It remembers the offer that was pressed
 * and whether it was bought, as the notice about it waits until the popup has closed.
 */
#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"
#include "server/statics/shop/ItemPackage.h"

namespace platform
{
class Label;
class UiRect;
}

namespace game
{
class HeartAnim;

// Tells when the next heart comes, and sells a full set or endless ones.
class PopupHeartLack final : public QelPopup, public IControllable, public ISecondUpdatable
{
public:
    static constexpr std::string_view KEY_RETRY = "retry"; // If true, it opens over a stage.

    enum class EBuyType
    {
        NONE,
        // Sent to the lobby's shop page for want of coins. It brings no notice in LastClose.
        LACK_COIN,
        // A full set of hearts.
        MAX,
        FREE, // Endless hearts.
    };

    void OnCreated() override;
    void PrevOpen() override;
    void LastClose() override;
    void OnButtonEvent(platform::Button& button) override;
    void OnClickClose() { Close(); }

    // The caller sets _buyType first, since the notice depends on it.
    void BuyHeart(const ServerStatics::ItemPackage& package);

    // Rewrites both labels from the current state, so an extra call does no harm.
    void OnNewSecond() override;

private:
    void ShowOffers();
    void FollowHearts();
    void ShowPieces();
    void SendForCoins();

    platform::Ref<platform::Label> TXT_FiveHeartCnt;
    platform::Ref<platform::Label> TXT_NormalCoinCnt;
    platform::Ref<platform::Label> TXT_FreeCoinCnt;
    platform::Ref<platform::Label> TXT_LimitTime;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Label> TXT_Timer;
    platform::Ref<platform::Label> TXT_CurPieceBigCnt;
    platform::Ref<platform::Label> TXT_CurPieceCnt;
    platform::Ref<platform::Label> TXT_NextPieceBigCnt;
    platform::Ref<platform::Label> TXT_NextPieceCnt;
    platform::Ref<platform::Button> BTN_Normal;
    platform::Ref<platform::Button> BTN_Limit;
    platform::Ref<platform::Button> BTN_Mail;
    platform::Ref<platform::UiRect> RTS_BG;
    platform::Ref<HeartAnim> _heartAnim;

    // This row and the next are set by ShowOffers, and only when it finds at least two packages.
    ServerStatics::RowPtr<ServerStatics::ItemPackage> _maxHeart;
    ServerStatics::RowPtr<ServerStatics::ItemPackage> _limitHeart;
    EBuyType _buyType = EBuyType::NONE;
    // True once the server has accepted; _buyType alone tells just what was pressed.
    bool _isBuy = false;
};
}
