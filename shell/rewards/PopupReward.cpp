/*
 * Presents a list of rewards with a title and a description, and answers the port through which
 * other code opens it. PrevOpen takes the list from the parameters, and a single reward gets its
 * own picture and amount. The text is set before FitBackground, which measures it to find the
 * height of the background.
 */
#include "shell/rewards/PopupReward.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupReward, TXT_Title, TXT_ItemCount, TXT_LimitTime, TXT_reward, IMG_RewardItem, RTS_BG)
TEMPLATE(PopupReward, "Prefab/Popup/PopupReward")

namespace
{
struct RewardPopups final : RewardPopupPort
{
    void Show(HashtablePtr parameters) override
    {
        PopupManager::Instance().Show<PopupReward>({}, {}, std::move(parameters));
    }
    // Unlike Show, this leaves the moment of opening to the popup manager.
    void Reserve(HashtablePtr parameters) override
    {
        PopupManager::Instance().Reserve<PopupReward>({}, {}, std::move(parameters));
    }
};
}
ANSWERS(RewardPopupPort, RewardPopups)

void PopupReward::PrevOpen()
{
    QelPopup::PrevOpen();
    _rewardList = GetParam<std::vector<RewardData>>(KEY_REWARD_DATA);
    const auto title = GetParam<std::string>(KEY_REWARD_TITLE);
    TXT_Title->text = title.empty() ? Locale("REWARD_TITLE") : title;
    if (_rewardList.size() == 1)
        ShowReward(_rewardList.front());
    TXT_reward->text = Description();
    FitBackground();
}

// The picture takes the place of the template's gift.
void PopupReward::ShowReward(const RewardData& reward)
{
    IMG_RewardItem->sprite = reward.GetSpriteImage();
    // Endless items show how long they last and others how many there are, so one of the two
    // labels is always hidden.
    TXT_ItemCount->GetObject().SetActive(!reward.IsInfiniteItem());
    TXT_LimitTime->GetObject().SetActive(reward.IsInfiniteItem());
    TXT_ItemCount->text = platform::Format("X{0}", reward.reward_count);
    TXT_LimitTime->text = reward.limitTime();
}

std::string PopupReward::Description() const
{
    // A text given by the caller wins, even over a single reward. Otherwise just a single reward
    // is named with its count, and an empty or longer list gets the general text.
    if (HasParam(KEY_REWARD_DEC))
        return GetParam<std::string>(KEY_REWARD_DEC);
    if (_rewardList.size() != 1)
        return Locale("REWARD_INFO_DEFAULT");
    return Locale("REWARD_INFO", _rewardList.front().name(), _rewardList.front().strCount());
}

void PopupReward::FitBackground()
{
    constexpr float TEXT_LINE = 32;
    constexpr float ROOM_PER_LINE = 38;
    constexpr float LINES_THAT_FIT = 2;
    // A text 130 high makes floor(130 / 32) = 4 lines, two more than fit, so the background grows
    // by 2 * 38 = 76. With one or two lines, max keeps the difference at 0 and the height at its
    // default.
    const float lines =
        std::floor(platform::UiRect::On(TXT_reward->GetObject()).PreferredSize(1) / TEXT_LINE);
    RTS_BG->SetSize(
        {DEFAULT_BG_WIDTH, DEFAULT_BG_HEIHGT + std::max(lines - LINES_THAT_FIT, 0.f) * ROOM_PER_LINE});
}
}
