/*
 * Opens one box and shows its reward in step with the box's animation. Open stores the reward,
 * fills in the labels and the picture, and starts the clip. The clip's own events do the rest
 * through OnBoxEvent: "open_start" brings up a popup if the reward is an item, and "item" uncovers
 * what was in the box.
 */
#include "events/attendance/AttendanceTableViewCell.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "shell/rewards/PopupStarArriveReward.h"

namespace game
{
using platform::UiRect;

FIELDS(AttendanceTableViewCell, BTN_Box, ANI_Box, ANI_Item, OBJ_Received, OBJ_AttrText, IMG_Reward,
       IMG_NameBG, TXT_RewardName, TXT_Attr, TXT_AttrValue)

namespace
{
// Added once to the whole width of the text, not on each side.
constexpr float AROUND_NAME = 20;
constexpr platform::Vec2 ITEM_IN_BOX{105, 105};
constexpr platform::Vec2 OTHER_IN_BOX{90, 90};
}

void AttendanceTableViewCell::OnCreated()
{
    OBJ_Received->SetActive(false);
    ANI_Box->Play("idle1", true);
    // Subscribed here and not in Open, so that opening again wouldn't handle each event twice.
    ANI_Box->Events().Subscribe(*this,
                                [this](const platform::SkeletonEvent& event) { OnBoxEvent(event.name); });
}

void AttendanceTableViewCell::Open(const RewardData& reward)
{
    SoundManager::Instance().Play("sfx_attend_reward");
    // Must be stored before the clip starts, because OnBoxEvent reads it when the events arrive.
    _reward = reward;
    Describe();
    ANI_Box->Play("open", false);
    ANI_Box->Queue("idle2", true);
}

void AttendanceTableViewCell::Describe()
{
    const bool isItem = _reward.IsItemReward();
    // An item shows its name alone; all else shows name and count side by side. Both sets of
    // labels are filled, but only one is visible.
    OBJ_AttrText->SetActive(!isItem);
    TXT_RewardName->GetObject().SetActive(isItem);
    TXT_RewardName->text = _reward.name();
    TXT_Attr->text = _reward.name();
    TXT_AttrValue->text = platform::Format("x{0}", _reward.reward_count);

    IMG_Reward->sprite = _reward.GetSpriteImage();
    UiRect::On(IMG_Reward->GetObject()).SetSize(isItem ? ITEM_IN_BOX : OTHER_IN_BOX);
    // Measured after the texts are set, and only for the labels that show.
    const float width = isItem ? TXT_RewardName->PreferredWidth()
                               : TXT_Attr->PreferredWidth() + TXT_AttrValue->PreferredWidth();
    // Text 80 wide gets a background of 100. In a cell 150 wide, text of 140 would need 160 and is
    // held at 150.
    IMG_NameBG->SetSize(0, std::min(width + AROUND_NAME, UiRect::On(GetObject()).Width()));
}

void AttendanceTableViewCell::OnBoxEvent(std::string_view name)
{
    if (name == "item")
    {
        OBJ_Received->SetActive(true);
        ANI_Item->Play("AttendanceTableViewCell_create"); // The idle clip follows by itself.
    }
    else if (name == "open_start" && _reward.IsItemReward())
    {
        using Box = PopupStarArriveReward;
        PopupManager& popups = PopupManager::Instance();
        const HashtablePtr present =
            QELCommon::Hash(Box::KEY_REWARD_TYPE, ERewardBoxType::ATTENDANCE, Box::KEY_REWARD_DATA, _reward);
        if (popups.Has(typeid(Box))) // He has tapped two boxes quickly.
            popups.Reserve<Box>({}, {}, present);
        else
            popups.Show<Box>({}, {}, present, false);
    }
}
}
