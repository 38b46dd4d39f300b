/*
 * Shows one lesson of the list and passes the calls of its animation clips on. SetUI picks
 * pictures, texts and the opening clip from the lesson's state, and it relies on OnCreated having
 * fetched the animator. Later the popup plays further clips on the cell, and these call back into
 * PlayStamp and ShowRewardPopup, the latter leading to the popup that SetUI has stored.
 */
#include "tutorial/versus/RoyalTutoItem.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tutorial/versus/PopupTutorial.h"

namespace game
{
using platform::Color;
using platform::Format;
using ProjectExtensions::Locale;

FIELDS(RoyalTutoItem, IMG_BG, IMG_Icon, IMG_Icon_dim, IMG_Clear, IMG_numBG, IMG_line, TXT_Title, TXT_Desc,
       TXT_Coin, TXT_Num, IMG_Reward, _bg, _icon, _iconDim, _bgNum, _sprItems, PlayStamp, ShowRewardPopup)

namespace
{
void Paint(platform::Label& label, const Color& color)
{
    label.style.Change([&](platform::TextStyle& style) { style.color = color; });
}
}

void RoyalTutoItem::OnCreated()
{
    QelUI::OnCreated();
    _animator = GetComponent<platform::Animator>();
    _animator->SetEnabled(true);
}

void RoyalTutoItem::SetUI(PopupTutorial& inPopup, int number, bool isClear, std::string_view inRewardIDs,
                          bool isNext)
{
    enum Backgrounds
    {
        CLEARED,
        NEXT,
        LATER,
    };
    _popup = &inPopup;
    ShowReward(inRewardIDs);
    TXT_Num->text = std::to_string(number + 1);
    TXT_Title->text = Locale(Format("POPUP_RT_TITLE{0}", number + 1));
    TXT_Desc->text = Locale(Format("POPUP_RT_DESC{0}", number + 1));
    // The enum gives the order of the pictures in _bg. Cleared comes before next, should both be
    // set.
    IMG_BG->sprite = _bg.at(isClear ? CLEARED : isNext ? NEXT : LATER);
    IMG_Icon->sprite = (isClear ? _iconDim : _icon).at(number);
    IMG_Icon_dim->sprite = _iconDim.at(number);
    IMG_Clear->GetObject().SetActive(isClear);
    IMG_numBG->sprite = _bgNum.at(isClear ? 0 : 1);
    IMG_line->GetObject().SetActive(number > 0);
    PlayAnimation(isClear ? OFF : isNext ? ON : IDLE);
    // A cleared lesson keeps the text colours that the cell came with.
    if (isClear)
        return;
    Paint(*TXT_Title, Color::Of255(216, 52, 52));
    Paint(*TXT_Desc, Color::Of255(90, 38, 9));
}

// Only items that a stage or its board takes have a picture here.
void RoyalTutoItem::ShowReward(std::string_view inRewardIDs)
{
    constexpr int FIRST_OF_STAGE = 3001;
    constexpr int FIRST_OF_BOARD = 4001;
    constexpr int OF_STAGE = 3;
    const RewardData reward(inRewardIDs);
    // Two ranges of ids share one list of pictures: 3002 gives 3002 - 3001 = 1, and 4002 gives
    // 4002 - 4001 + 3 = 4. An id below 3001 comes out negative, and the picture and the number are
    // hidden.
    const int slot = reward.reward_sub < FIRST_OF_BOARD ? reward.reward_sub - FIRST_OF_STAGE
                                                        : reward.reward_sub - FIRST_OF_BOARD + OF_STAGE;
    const bool isKnown = slot >= 0 && slot < std::ssize(_sprItems);
    IMG_Reward->GetObject().SetActive(isKnown);
    TXT_Coin->GetObject().SetActive(isKnown);
    if (!isKnown)
        return;
    IMG_Reward->sprite = _sprItems[slot];
    TXT_Coin->text = std::to_string(reward.reward_count);
}

void RoyalTutoItem::PlayAnimation(std::string_view inAniName)
{
    _animator->Play(inAniName);
}

void RoyalTutoItem::PlayStamp()
{
    SoundManager::Instance().Play("sfx_stamp");
}

void RoyalTutoItem::ShowRewardPopup()
{
    // Needs the popup from SetUI, so no clip that calls this may play earlier.
    _popup->ShowRewardPopup();
}
}
