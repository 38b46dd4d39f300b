/*
 * Shows the waiting room before a match: its members, the countdown, the player's boost and an
 * animated figure. PrevOpen sets the room up by the type of match, and LastOpen adds music and the
 * running notice. After that UpdatePlayer and UpdateLeftTime keep it current; both write
 * _remainTime, by which OnClickExit decides whether the player may still leave. Leaving that way
 * sets _forcedExit, and PostClose then disconnects the match.
 */
#include "versus/screens/PopupBlitzReady.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/chat/EmojiIME.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "realtime/channel/WebsocketClient.h"
#include "versus/league/boosts/BoostLook.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/SearchCover.h"
#include "versus/screens/enroll/BlitzEnrollContainer.h"

namespace game
{
using platform::Button;
using platform::Routine;
using ProjectExtensions::Locale;
using EGameType = BlitzManager::EGameType;

FIELDS(PopupBlitzReady, _enrollContainer, _emojiKeyboard, TXT_Title, TXT_UserCount, OBJ_BottomCountDown,
       TXT_CountDown, BTN_Exit, BTN_FriendlyStart, Text_disenable, BTN_Emoticon, BTN_AniTouch,
       TXT_MarqueeNotice, House, OBJ_Boost, SKEL_BoostIcon, IMG_NoBoost, TXT_BoostGrade, TXT_BoostDesc,
       _skelCharacter)
TEMPLATE(PopupBlitzReady, "Prefab/Popup/Blitz/PopupBlitzReady")

namespace
{
// Stands in for the time left until a countdown is reported. It has to stay above NO_WAY_BACK, or
// nobody could leave a room that is still filling.
constexpr int64_t FULL_COUNTDOWN = 20;
constexpr int64_t NO_WAY_BACK = 5; // Seconds before the start.

void PlayRoomMusic(std::string_view clip)
{
    SoundManager::Instance().Play(clip, ESOUND_TYPE::BGM);
}
}

void PopupBlitzReady::OnCreated()
{
    QelPopup::OnCreated();
    BTN_Exit->Clicks().Subscribe(*this, [this](Button*) { OnClickExit(); });
    BTN_FriendlyStart->Clicks().Subscribe(*this, [this](Button*) { OnClickFriendlyStart(); });
    BTN_Emoticon->Clicks().Subscribe(*this, [this](Button*) { _emojiKeyboard->OpenIME(true); });
    BTN_AniTouch->Clicks().Subscribe(*this,
                                     [this](Button*)
                                     {
                                         // The running routine loops without end, so it must be
                                         // stopped first; otherwise two of them would set
                                         // animations on the same skeleton.
                                         _coAniCharacter.Stop();
                                         _coAniCharacter = StartRoutine(CO_PlayAniReady("touch"));
                                     });
    _emojiKeyboard->OnSelectEmoji().Subscribe(*this, [](const std::string& emoji)
                                              { BlitzManager::Instance().SendEmojiMessage(emoji); });
}

void PopupBlitzReady::PrevOpen()
{
    QelPopup::PrevOpen();
    const BlitzManager& match = BlitzManager::Instance();
    _enrollContainer->Initialize();
    // Must be known before ShowStart and ShowBoost below, which depend on it.
    _isFriendly = GetParam<EGameType>(KEY_ROYAL_TYPE) == EGameType::FriendlyMatch;
    TXT_Title->text = Locale(_isFriendly ? "ROYAL_FRIEND_MATCH" : "ROYAL_QUICK_MATCH");
    // Only the host of a friendly match gets the start button; all others see the boost panel.
    ShowStart(_isFriendly && match.FriendlyHost() == PlayersOwnId());
    OBJ_BottomCountDown->SetActive(false);
    ShowBoost();
    UpdatePlayer();
    StartRoutine(Co_FitHouse());
    StartRoutine(Co_StartAnimateBG());
}

void PopupBlitzReady::LastOpen()
{
    SearchCover::Hide();
    PlayRoomMusic("bgm_blitz_ready");
    StartRoutine(Co_StartMarquee());
    QelPopup::LastOpen();
}

// It stands where all others read of their boost: there is no other room for it below the seats.
void PopupBlitzReady::ShowStart(bool isShown)
{
    BTN_FriendlyStart->GetObject().SetActive(isShown);
    OBJ_Boost->SetActive(!isShown);
}

void PopupBlitzReady::ShowBoost()
{
    const auto& boost = RoyalBoostController::GetController().CurrentBoost;
    // A boost counts only outside friendly matches, while boosts are enabled and if there is one.
    // Since helps includes that last check, boost may be read only where helps is true.
    const bool helps = !_isFriendly && BlitzManager::Instance().IsRoyalBoostEnable() && boost;
    IMG_NoBoost->SetActive(!helps);
    SKEL_BoostIcon->GetObject().SetActive(helps);
    TXT_BoostGrade->GetObject().SetActive(helps);
    if (helps)
    {
        SKEL_BoostIcon->SetSkin(platform::EnumName(boost->type));
        SKEL_BoostIcon->Play("on_idle", true);
        BoostLook::Of(boost->grade).Name(*TXT_BoostGrade);
        TXT_BoostDesc->text = Locale(boost->desc_s, boost->value);
    }
    else
        TXT_BoostDesc->text = Locale(_isFriendly ? "ROYAL_NO_BOOST_IN_FRIENDLY" : "ROYAL_NO_BOOST");
}

// ---- What the room tells

bool PopupBlitzReady::CanStart() const
{
    // The host alone in his room can't start. The count is the one that UpdatePlayer stored last.
    return currentMemberCount > 1 && BlitzManager::Instance().FriendlyHost() == PlayersOwnId();
}

void PopupBlitzReady::UpdatePlayer()
{
    const WebsocketClient& client = WebsocketClient::Instance();
    const std::string& room = BlitzManager::Instance().CurrentTopic().Topic;
    // Each change of members sets the time back to full, until UpdateLeftTime reports the next
    // value.
    _remainTime = FULL_COUNTDOWN;
    currentMemberCount = client.GetOnlineIdCount(room);
    TXT_UserCount->text = std::to_string(currentMemberCount);
    _enrollContainer->UpdateView(client.GetOnlineIdList(room));
    Text_disenable->SetActive(!CanStart());
}

void PopupBlitzReady::UpdateLeftTime(int64_t seconds)
{
    using TransformExtention::SetActive;
    // With the exit button hidden, the back key still leads to OnClickExit, so _remainTime has to
    // be kept up to date below.
    SetActive(BTN_Emoticon.Get(), false);
    SetActive(BTN_Exit.Get(), false);
    ShowStart(false);
    OBJ_BottomCountDown->SetActive(true);
    TXT_CountDown->text = std::to_string(seconds);
    _remainTime = seconds;
    // The second check keeps idle3 from starting anew each second: at 5 the loop is running and
    // gets stopped, at 4 it no longer runs and the method returns here. For this the routine below
    // is deliberately not stored in _coAniCharacter. A touch starts the loop again, and the next
    // report ends it the same way.
    if (seconds > NO_WAY_BACK || !_coAniCharacter.IsRunning())
        return;
    _coAniCharacter.Stop();
    StartRoutine(CO_PlayOnce("idle3")); // The last thing that the figure does.
}

void PopupBlitzReady::ShowEmoji(const std::string& userId, const std::string& emojiName)
{
    _enrollContainer->ShowEmoji(userId, emojiName);
}

// ---- Buttons

void PopupBlitzReady::OnClickFriendlyStart()
{
    if (CanStart())
        BlitzManager::Instance().SendStartFriendlyMatch();
    else
        PopupNoticeText::Toast(Locale("ROYAL_WAITING_FOR_MEMBERS"));
}

void PopupBlitzReady::OnClickExit()
{
    // With 6 seconds left he can still go, with 5 he is only told that it starts soon.
    if (_remainTime <= NO_WAY_BACK)
        return PopupNoticeText::ToastAt(Locale("ROYAL_STARTS_SOON"), BTN_Exit->GetObject().WorldPosition().y);
    BlitzManager& match = BlitzManager::Instance();
    match.LeaveBlitz(match.CurrentTopic().Topic);
    // Set before Close, since PostClose reads it to tell this exit from any other way of closing.
    _forcedExit = true;
    Close();
}

bool PopupBlitzReady::OnAndroidBackbutton()
{
    // The back key follows the same rule as the exit button, so it can't get round the last
    // seconds.
    OnClickExit();
    return true;
}

// ---- Its end

void PopupBlitzReady::PrevClose()
{
    SearchCover::Hide(); // LastOpen never comes where the match begins while it opens.
    _emojiKeyboard->CloseIME();
    QelPopup::PrevClose();
}

void PopupBlitzReady::PostClose()
{
    BlitzManager& match = BlitzManager::Instance();
    // Closed in any other way, as when the match begins, the popup leaves the connection alone.
    if (_forcedExit)
        match.Disconnect(true);
    if (match.GameState() == EGameState::NONE) // No game follows, whoever has closed the room.
        PlayRoomMusic("bgm_lobby");
    QelPopup::PostClose();
}

// ---- What moves

// Where notches leave too little height for it, the house is smaller.
Routine PopupBlitzReady::Co_FitHouse()
{
    constexpr float HEIGHT = 740;
    co_await platform::NextFrame(); // By then the notches are kept free.
    // Only ever shrinks: a height of 592 gives 592 / 740 = 0.8, while 800 stays at 1.
    House->GetObject().SetScale(std::min(1.f, House->Height() / HEIGHT));
}

Routine PopupBlitzReady::Co_StartAnimateBG()
{
    constexpr float PANEL_FIRST = 0.25f;
    co_await platform::Seconds(PANEL_FIRST);
    StartRoutine(_enrollContainer->Co_StartAnimation());
    _skelCharacter->GetObject().SetScale(1);
    // The handle is kept so that a touch or the end of the countdown can stop the loop.
    _coAniCharacter = StartRoutine(CO_PlayAniReady("start"));
}

// The name is taken by value, because the routine goes on after the caller's string may be gone.
Routine PopupBlitzReady::CO_PlayOnce(std::string animation)
{
    _skelCharacter->Play(animation, false);
    // The length is read after Play, so that it belongs to the animation just begun. Waiting for
    // it is what lets callers play one after another.
    co_await platform::Seconds(_skelCharacter->Length());
}

Routine PopupBlitzReady::CO_PlayAniReady(std::string first)
{
    co_await CO_PlayOnce(std::move(first));
    // Never ends by itself; whoever wants the figure to do something else has to stop the routine.
    while (true)
    {
        for (const char* animation : {"idle1", "change", "idle2", "idle3"})
            co_await CO_PlayOnce(animation);
    }
}

Routine PopupBlitzReady::Co_StartMarquee()
{
    constexpr float WAY = 3; // seconds
    co_await platform::NextFrame();
    platform::Object& notice = TXT_MarqueeNotice->GetObject();
    const platform::Vec3 start = notice.Position(); // Just beyond the right edge.
    // The way ends when the whole text has passed the left side: from x = 300 with a width of 500
    // it ends at -800. As WAY is fixed, longer notices move faster.
    const platform::Vec3 end{-start.x - TXT_MarqueeNotice->PreferredWidth(), start.y, 0};
    platform::Tween::LocalMove(notice, end, WAY)
        .SetEase(platform::Ease::LINEAR)
        .SetLoops(platform::Tween::ENDLESS);
}
}
