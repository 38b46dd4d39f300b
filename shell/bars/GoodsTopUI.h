#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/scene/Vec.h"
#include "server/statics/table/Rows.h"

#include <functional>

namespace platform
{
class Button;
class Canvas;
class Label;
class Particles;
class UiRect;
}

namespace game
{
namespace ServerStatics
{
struct Advertisement;
}
class BezierEffector;
class Effector;
class QelPopup;

// The counters at the top of the screen. The lobby has one bar; a popup that needs counters makes its own:
//
//     _goodsTopUI = &GoodsTopUI::AddTo(*this, {.coin = true, .continueTicket = true});
//
// It changes no value: the counters follow AttrHelper, the timer follows the model's hearts. The lobby's
// coins are those that the player has seen counted: TopCoins.cpp.
class GoodsTopUI final : public QELBehaviour
{
public:
    using Action = std::function<void()>;

    struct Parts
    {
        bool background = false;
        bool heart = false;
        bool coin = false;
        bool contributionPoint = false;
        bool continueTicket = false;
        bool plus = false; // The buttons beside hearts and coins.
    };

    static GoodsTopUI& AddTo(QelPopup& popup, const Parts& parts);
    static GoodsTopUI& GetInstance(platform::Object& parent, std::string_view layerName,
                                   std::string_view sortingLayerName, int sortingOrder);
    void InitRectTransform(std::string_view inLayerName);
    // Draws the bar one above that order. Without a name it is drawn with the canvas around it.
    void SetOrderLayer(std::string_view sortingLayerName, int sortingOrder);
    void SetVisibleUI(const Parts& parts); // A popup's bar never shows mail and settings.

    // A heart flies to that place in the world. The trigger is called as it leaves, the other when it is
    // gone; an empty one keeps that of the flight before.
    void ShowHeartUseMotion(const platform::Vec3& endValue, Action triggerCallback, Action callback);
    void SetCoinBGAnimation(bool inIsPlay);
    // Coins that were earned while the lobby's counter was hidden or covered. It leaves them out until they
    // are counted; BottomUI does that when they set out for it.
    int64_t UncountedCoins() const;
    void CountCoins();
    static bool HasNewMail(); // As the server has last counted.
    void CheckNewMessage();   // Asks what the badges of the mail button have to tell.
    void OnNewSecond();       // Refreshes the hearts and their timer.

    platform::Vec3 PosHeart() const;
    // Coins fly to this place.
    platform::UiRect& RTS_CoinRect() const;
    platform::Object& OBJ_ContinueTicket() const { return *_topContinueTicket; } // Its icon is "BG/ImageCT".
    platform::UiRect& RTransform() const;

    // What the mail box offers to watch; it clears this when that was done.
    ServerStatics::RowPtr<ServerStatics::Advertisement> advertisement;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;

    // ---- Given by the interface, not used by the game
    void SetLayoutOrder(bool inIsOverrideSorting, int inSortOrder);

private:
    bool LiesOnLobbysBar() const;
    void ShowCoins();
    void ConnectButtons();
    void OnHeartPlus();
    static void OnCoinPlus();
    void ShowNewMail();
    void ShowMailAd();
    void SendHeartOff();
    void OnMoveCompletedHeartBezier();
    void PutHeartAway();

    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::Object> _topBg;
    platform::Ref<platform::Object> _topHeart;
    // Takes the room of hidden hearts, so that the coins lie on those of the lobby's bar.
    platform::Ref<platform::Object> OBJ_HeartRoom;
    platform::Ref<platform::Object> _topCoin;
    platform::Ref<platform::Object> _topCp;
    platform::Ref<platform::Object> _topContinueTicket;
    platform::Ref<platform::Label> _heartCnt;
    platform::Ref<platform::Label> TXT_Cash;
    platform::Ref<platform::Label> TXT_CP;
    platform::Ref<platform::Label> TXT_CT;
    platform::Ref<Effector> ANI_CoinBG;

    platform::Ref<platform::Label> _txtHeartTime;
    platform::Ref<platform::Object> IMG_Free;     // Shown in place of the count while hearts are unlimited.
    platform::Ref<platform::Object> OBJ_FreeTime; // Shown in place of the timer while that lasts for hours.
    platform::Ref<platform::Label> TXT_FreeTime;

    platform::Ref<platform::Button> BTN_HeartPlus;
    platform::Ref<platform::Button> BTN_CoinPlus;
    platform::Ref<platform::Button> BTN_Setting;
    platform::Ref<platform::Button> BTN_Mail;
    platform::Ref<platform::Object> IMG_Alarm;
    platform::Ref<platform::Object> OBJ_MailAd;
    platform::Ref<Effector> ANI_Ad;

    platform::Ref<platform::Object> IMG_HeartOrgin;
    platform::Ref<Effector> _heartEffector;
    platform::Ref<BezierEffector> _heartBezierEffector;
    platform::Ref<platform::Particles> _heartTrailRender;
    Action _triggerCallback;
    Action _callbackHeartEffect;
    platform::Vec3 _endHeartPos;

    bool _isOfPopup = false; // Else it is the lobby's own.
    int64_t _countedCoins = 0;
};
}
