/*
 * Runs the row of counters for hearts, coins and other goods, either in the lobby or on top of a
 * popup. GetInstance makes a popup's bar from the prefab and marks it with _isOfPopup; that mark
 * then decides which parts show and how coins are told. OnCreated ties the labels to the
 * attributes, while the heart timer is worked out anew each frame. A spent heart goes through a
 * chain of callbacks: it grows, flies along a curve, shrinks and is put away.
 */
#include "shell/bars/GoodsTopUI.h"

#include "analytics/AnalyticsHelper.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/calls/DelayedCall.h"
#include "framework/ui/effects/BezierEffector.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/output/Screen.h"
#include "platform/motion/Particles.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/model/time/HeartSimulator.h"
#include "server/records/mail/MessageStat.h"
#include "services/ads/AdManager.h"
#include "shell/bars/AttrStateRenderer.h"
#include "shell/bars/Hearts.h"
#include "shell/lobby/Lobby.h"
#include "shell/ports/LobbyPopupsPort.h"

namespace game
{
using platform::Button;
using platform::UiRect;
using platform::Vec3;
using TransformExtention::SetActive;
using EAttrType = AttrHelper::EAttrType;

FIELDS(GoodsTopUI, _canvas, _topBg, _topHeart, OBJ_HeartRoom, _topCoin, _topCp, _topContinueTicket, _heartCnt,
       TXT_Cash, TXT_CP, TXT_CT, ANI_CoinBG, _txtHeartTime, IMG_Free, OBJ_FreeTime, TXT_FreeTime,
       BTN_HeartPlus, BTN_CoinPlus, BTN_Setting, BTN_Mail, IMG_Alarm, OBJ_MailAd, ANI_Ad, IMG_HeartOrgin,
       _heartEffector, _heartBezierEffector, _heartTrailRender)

// ---- Its place

GoodsTopUI& GoodsTopUI::AddTo(QelPopup& popup, const Parts& parts)
{
    constexpr int ABOVE_POPUP = 10;
    // SetOrderLayer adds one more, so over a popup of order 200 the canvas gets 200 + 10 + 1 =
    // 211.
    GoodsTopUI& bar = GetInstance(popup.GetObject(), "Popup", "Popup", popup.sortingOrder() + ABOVE_POPUP);
    // This has to follow GetInstance, because SetVisibleUI reads _isOfPopup to hide mail and
    // settings and to keep the room of the hearts.
    bar.SetVisibleUI(parts);
    return bar;
}

GoodsTopUI& GoodsTopUI::GetInstance(platform::Object& parent, std::string_view layerName,
                                    std::string_view sortingLayerName, int sortingOrder)
{
    auto& bar = platform::Instantiate<GoodsTopUI>("Prefab/MainUI/TopUI", &parent);
    bar.InitRectTransform(layerName);
    // A popup fills the whole screen; its bar stands where the lobby's does.
    const float unitsInPixel = platform::Screen::View().width / platform::Screen::Size().x;
    // The clearance is in pixels and the position in view units: with a view 720 wide on a screen
    // of 1440 pixels, a clearance of 80 puts the bar at -40.
    bar.RTransform().SetAnchoredPosition({0, -SafeAreaHelper::TopClearance() * unitsInPixel});
    if (!sortingLayerName.empty())
        bar.SetOrderLayer(sortingLayerName, sortingOrder);
    // Has to be set before the first frame, or OnFirstFrame would replace the popup's choice of
    // parts with the lobby's.
    bar._isOfPopup = true;
    return bar;
}

void GoodsTopUI::InitRectTransform(std::string_view inLayerName)
{
    constexpr float HEIGHT = 100;
    GetObject().SetScale(1);
    // Anchors and pivot lie on the parent's top edge, so the offsets from -100 to 0 make a strip
    // 100 high that stretches with the parent's width.
    RTransform().SetAnchors({0, 1}, {1, 1});
    RTransform().SetPivot({0.5f, 1});
    RTransform().SetOffsets({0, -HEIGHT}, {});
    QelExtensionMethod::ChangeLayersRecursively(GetObject(), inLayerName);
}

void GoodsTopUI::SetOrderLayer(std::string_view sortingLayerName, int sortingOrder)
{
    _canvas->SetEnabled(!sortingLayerName.empty());
    if (!sortingLayerName.empty())
        _canvas->sorting = {platform::SortingLayers::Number(sortingLayerName), sortingOrder + 1};
}

void GoodsTopUI::SetLayoutOrder(bool inIsOverrideSorting, int inSortOrder)
{
    _canvas->SetEnabled(inIsOverrideSorting);
    _canvas->sorting.order = inSortOrder;
}

void GoodsTopUI::SetVisibleUI(const Parts& parts)
{
    _topBg->SetActive(parts.background);
    _topHeart->SetActive(parts.heart);
    // The room is needed only where the lobby's bar can be seen beneath; elsewhere the coins have
    // nothing to line up with.
    OBJ_HeartRoom->SetActive(!parts.heart && LiesOnLobbysBar());
    _topCoin->SetActive(parts.coin);
    _topCp->SetActive(parts.contributionPoint);
    _topContinueTicket->SetActive(parts.continueTicket);
    SetActive(BTN_HeartPlus.Get(), parts.plus);
    SetActive(BTN_CoinPlus.Get(), parts.plus);
    if (!_isOfPopup)
        return;
    SetActive(BTN_Mail.Get(), false);
    SetActive(BTN_Setting.Get(), false);
}

bool GoodsTopUI::LiesOnLobbysBar() const
{
    const Lobby* lobby = Lobby::Instance();
    // The tests run from left to right, so no pointer is followed before it is known to be there.
    return _isOfPopup && lobby && lobby->TopUI && lobby->TopUI->IsActive();
}

UiRect& GoodsTopUI::RTransform() const
{
    return UiRect::On(GetObject());
}

UiRect& GoodsTopUI::RTS_CoinRect() const
{
    return UiRect::On(*_topCoin);
}

// ---- Life

void GoodsTopUI::OnCreated()
{
    InitRectTransform("UI");
    AttrStateRenderer::Bind(*_heartCnt, EAttrType::Heart);
    // Sets the starting mark. If it stayed at 0, the lobby's bar would take 500 owned coins for
    // uncounted ones and show 500 - 500 = 0.
    CountCoins();
    // There may be no stream; then the coins are shown again only when CountCoins is called.
    if (const auto* coins = AttrHelper::Instance()->GetAttrStream(EAttrType::Cash))
        coins->Subscribe(*this, [this](int64_t) { ShowCoins(); });
    AttrStateRenderer::Bind(*TXT_CP, EAttrType::ContrbutePoint);
    AttrStateRenderer::Bind(*TXT_CT, EAttrType::ContinueTicket);
    platform::MessageBus::Of<EServerModelUpdateEventKey>().Subscribe(
        *this,
        [this](EServerModelUpdateEventKey key)
        {
            // The bus reports other changes of the model too, and only this one concerns the
            // alarm.
            if (key == EServerModelUpdateEventKey::message_stat)
                ShowNewMail();
        });
    ShowNewMail();
    ConnectButtons();
    OnNewSecond();
}

void GoodsTopUI::OnEnabled()
{
    ShowMailAd();
}

void GoodsTopUI::OnFirstFrame()
{
    _topBg->SetPosition({0, SafeAreaHelper::TopClearance(), 0});
    if (!_isOfPopup)
        SetVisibleUI({.background = true, .heart = true, .coin = true, .plus = true});
}

// ---- Counters

void GoodsTopUI::OnFrame()
{
    OnNewSecond();
    // A popup's bar tells of all coins, and nobody waits for those that are spent.
    const bool tellsAll = _isOfPopup && _topCoin->IsActive();
    if (tellsAll)
        AttrHelper::Instance()->LetGo(EAttrType::Cash);
    Lobby* lobby = Lobby::Instance();
    // The lobby's mark must also follow spending. With 500 counted and 300 left, UncountedCoins
    // gives -200 and the mark drops to 300; otherwise a later gain of 100 would go unnoticed,
    // since 400 is still below 500. Under a popup's coin counter the mark is renewed each frame,
    // because the player sees the full sum there.
    if (lobby && (tellsAll || (!_isOfPopup && UncountedCoins() < 0)))
        lobby->TopUI->CountCoins();
}

void GoodsTopUI::OnNewSecond()
{
    constexpr int SECONDS_AN_HOUR = 3600;
    // Asked once, so that the parts below agree with each other even if the time runs out
    // meanwhile.
    const std::optional<int> unlimited = Hearts::EndlessSeconds();
    // An empty optional compares as less than a number, so counted hearts give false here.
    const bool lastsHours = unlimited >= SECONDS_AN_HOUR;
    IMG_Free->SetActive(unlimited.has_value());
    SetActive(_heartCnt.Get(), !unlimited);
    OBJ_FreeTime->SetActive(lastsHours);
    SetActive(_txtHeartTime.Get(), !lastsHours);

    // The cases go from the longest time down: 7300 seconds show 2 in the hour label, rounded
    // down, 125 seconds show 02:05, and counted hearts show MAX or the time until the next one.
    if (lastsHours)
        TXT_FreeTime->text = std::to_string(*unlimited / SECONDS_AN_HOUR);
    else if (unlimited)
        _txtHeartTime->text = Hearts::TimerText(*unlimited);
    else if (Hearts::AreFull())
        _txtHeartTime->text = "MAX";
    else
        _txtHeartTime->text =
            Hearts::TimerText(ServerModel::Instance().heartSimulator().NextHeartRemainSeconds());
}

void GoodsTopUI::SetCoinBGAnimation(bool inIsPlay)
{
    ANI_CoinBG->PlayAnimation(inIsPlay ? "topcoin_event" : "topcoin_idle");
    if (inIsPlay)
        SoundManager::Instance().Play("sfx_get_coin");
}

// ---- Buttons

void GoodsTopUI::ConnectButtons()
{
    BTN_HeartPlus->Clicks().Subscribe(*this, [this](Button*) { OnHeartPlus(); });
    BTN_CoinPlus->Clicks().Subscribe(*this, [](Button*) { OnCoinPlus(); });
    BTN_Setting->Clicks().Subscribe(*this, [](Button*) { LobbyPopupsPort::Current().ShowSettings(); });
    BTN_Mail->Clicks().Subscribe(*this, [](Button*) { LobbyPopupsPort::Current().ShowMail(); });
}

// A popup's bar goes with its popup.
void GoodsTopUI::OnHeartPlus()
{
    constexpr float BELOW_BUTTON = 100;
    // The height is read before Clear, which may take this bar away with its popup. Nothing after
    // Clear may touch a member.
    const float noticeY = BTN_HeartPlus->GetObject().WorldPosition().y - BELOW_BUTTON;
    PopupManager::Instance().Clear();
    if (Hearts::AreFull() || Hearts::AreEndless())
        Hearts::TellFull(noticeY);
    else
        LobbyPopupsPort::Current().ShowHeartLack();
}

void GoodsTopUI::OnCoinPlus()
{
    AnalyticsHelper::SendShopOpened("TopUI");
    Lobby::GoToShopPage();
}

// ---- Mail

bool GoodsTopUI::HasNewMail()
{
    const auto mails = ServerModel::Instance().message_stat();
    // Without a record from the server there is no new mail.
    return mails && QelExtensionMethod::ToInt(mails->unread_cnt()) > 0;
}

void GoodsTopUI::ShowNewMail()
{
    IMG_Alarm->SetActive(HasNewMail());
}

void GoodsTopUI::CheckNewMessage()
{
    // The alarm isn't redrawn here; it follows when the model reports message_stat to the
    // subscription made in OnCreated. The ad is looked up at once, so its badge needn't wait for
    // the answer.
    Server::Instance().message_stat(request::Unseen());
    advertisement = AdManager::Instance().GetAdByPlacement(AD_PLACEMENT::POPUP_MAIL_COIN);
    ShowMailAd();
}

void GoodsTopUI::ShowMailAd()
{
    OBJ_MailAd->SetActive(advertisement != nullptr);
    if (advertisement)
        ANI_Ad->PlayAnimation("OBJ_MailAd");
}

// ---- The heart that is spent

Vec3 GoodsTopUI::PosHeart() const
{
    return IMG_HeartOrgin->WorldPosition() + Vec3{0, 8, 0};
}

void GoodsTopUI::ShowHeartUseMotion(const Vec3& endValue, Action triggerCallback, Action callback)
{
    _endHeartPos = endValue;
    // An empty action leaves the stored one in place, so a caller who wants silence after an
    // earlier flight has to pass one that does nothing.
    if (triggerCallback)
        _triggerCallback = std::move(triggerCallback);
    if (callback)
        _callbackHeartEffect = std::move(callback);

    _heartBezierEffector->callback = [this] { OnMoveCompletedHeartBezier(); };
    LCEffectEX& path = *_heartBezierEffector->GetEffect(0);
    // Start and end are written for each flight, since the bar may have moved and the target may
    // differ.
    path.m_StartValue = PosHeart();
    path.m_EndValue = endValue;
    _heartBezierEffector->GetObject().SetWorldPosition(PosHeart());

    // PutHeartAway switched the heart off after the flight before, so it has to be on before its
    // animation plays.
    SetActive(_heartEffector.Get(), true);
    _heartTrailRender->Play();
    _heartEffector->PlayAnimation("ScaleUp", [this] { SendHeartOff(); });
}

void GoodsTopUI::SendHeartOff()
{
    _heartEffector->PlayAnimation("Move");
    _heartBezierEffector->StartEffectAll();
    // The copy keeps the function alive while it runs, even if it starts another flight and so
    // replaces the member.
    if (const Action trigger = _triggerCallback)
        trigger();
}

void GoodsTopUI::OnMoveCompletedHeartBezier()
{
    // Puts the heart exactly on the target before it shrinks, wherever the last step of the curve
    // left it.
    _heartBezierEffector->GetObject().SetWorldPosition(_endHeartPos);
    _heartTrailRender->Stop();
    _heartEffector->PlayAnimation("ScaleDown", [this] { PutHeartAway(); });
}

void GoodsTopUI::PutHeartAway()
{
    // The heart is reset a frame later, while the callback below is called right away. The lambda
    // holds the heart's reference instead of the bar, so it still works when the bar has gone, and
    // checks whether the heart has gone too.
    DelayedCall::Instance().CallOneFrame(
        [heart = _heartEffector]
        {
            if (!heart)
                return;
            heart->PlayAnimation("Ready");
            heart->GetObject().SetActive(false);
        });
    if (const Action landed = _callbackHeartEffect)
        landed();
}
}
