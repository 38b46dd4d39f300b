/*
 * Draws a request for hearts as a bubble with a gauge, and lets other members answer it by a
 * button. Each line handed to the view goes through UpdateMessageView, which fills it from the
 * line's counts and ends in PlayHeart, where the animation is chosen. A successful answer leaves
 * the line's key in FamilyChatManager's SendHeartMessageKey; the active view that finds its own
 * line's key there takes it out and plays the sending clip.
 */
#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/lines/RewardMessageView.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(HeartMessageView, IMG_Bg, IMG_HeartGauge, TXT_Desc, TXT_LifeReceived, BTN_Help, ANI_HeartMessage)

void HeartMessageView::OnCreated()
{
    RewardMessageView::OnCreated();
    ListenTo(*BTN_Help, [this] { OnClickHelp(); });
}

void HeartMessageView::UpdateMessageView()
{
    constexpr float OWN_WIDTH = 485;
    constexpr float OTHERS_WIDTH = 365;
    const Answers answers = CountAnswers();
    TXT_Desc->text = AfterName(SenderName(), ProjectExtensions::Locale("CHAT_MESSAGE_HEART"));
    TXT_LifeReceived->text = platform::Format("{0}/{1}", answers.given, answers.limit);
    // With 3 of 5 given the gauge stands at 0.6. A request without a limit shows it empty, and the
    // check keeps 0 from being a divisor.
    IMG_HeartGauge->SetFillAmount(
        answers.limit > 0 ? static_cast<float>(answers.given) / static_cast<float>(answers.limit) : 0);
    IMG_Bg->sprite = FamilyHelper::GetMessageSprite(_isMy ? "heart_me" : "heart_other");
    IMG_Bg->GetRect().SetSize(0, _isMy ? OWN_WIDTH : OTHERS_WIDTH);
    // The bubble's place depends on its width and the button's on both, so size, bubble and button
    // must keep this order.
    PlaceBubble(*IMG_Bg);
    PlaceBeside(*BTN_Help, *IMG_Bg);
    BTN_Help->GetObject().SetActive(!_isMy);
    // It can be pressed all the same: only the server knows whether hearts are still wanted.
    BTN_Help->GetObject().Get<platform::Picture>()->sprite =
        platform::Sprite::Load(CanHelp() ? "UI/button_common_green" : "UI/button_common_disabled");
    PlayHeart();
}

bool HeartMessageView::CanHelp() const
{
    return !CountAnswers().IsFull() && !_isMy && !IsAnswered();
}

// It beats while the player may still help.
void HeartMessageView::PlayHeart()
{
    // OnEnabled can come before the first line, and an update while the view is hidden. The key
    // then stays in the list until the view is active.
    if (!_model || !IsActive())
        return;
    const std::string& key = _model->key();
    std::vector<std::string>& justAnswered = FamilyChatManager::Instance().SendHeartMessageKey;
    // Erasing the key as it is found lets one answer start the sending clip only once, however
    // often the line is refreshed.
    if (std::erase(justAnswered, key) > 0)
    {
        _sending = key;
        ANI_HeartMessage->PlayAnimation("OBJ_HeartMessage_Send",
                                        [this]
                                        {
                                            _sending.clear();
                                            PlayHeart();
                                        });
    }
    // A refresh must not cut off a heart on its way. If the view has meanwhile got another line,
    // the old key is dropped and an idle clip follows.
    if (_sending == key)
        return;
    _sending.clear();
    const char* clip = CanHelp() ? "OBJ_HeartMessage_idle1" : "OBJ_HeartMessage_idle2";
    if (ANI_HeartMessage->AnimatorAnimationName() != clip)
        ANI_HeartMessage->PlayAnimation(clip);
}

void HeartMessageView::OnClickHelp()
{
    SoundManager::Instance().Play("sfx_give_heart");
    Answer(*BTN_Help, [key = _model->key()](const Rewards&)
           { FamilyChatManager::Instance().SendHeartMessageKey.push_back(key); });
}
}
