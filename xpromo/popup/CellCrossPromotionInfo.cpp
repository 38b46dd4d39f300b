#include "xpromo/popup/CellCrossPromotionInfo.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/widgets/UrlPicture.h"

namespace game::CrossPromotion
{
FIELDS(CellCrossPromotionInfo, number, target_name, info, reward_label, reward_label_won, confirm_label,
       banner, reward_icon, doing, confirm)

namespace
{
constexpr float REWARD_GAP = 10;

// None unless the value ends in one of the words for large amounts.
std::string UnitOf(const std::string& value)
{
    for (const char* key : {"XP_MILLION", "XP_HUNDRED_MILLION"})
    {
        if (std::string unit = Manager::Instance().GetUIText(key); value.ends_with(unit))
            return unit;
    }
    return "";
}
}

void CellCrossPromotionInfo::SetInfo(const Info& content)
{
    const bool hasReward = content.status != Status::Done && !Util::IsNullOrEmpty(content.rewardIcon);
    index = content.idx;
    number->text = platform::Format("{0:00}", content.idx + 1);
    target_name->text = Manager::Instance().GetDestAppName(content.inDestAppId);
    info->text = content.infoText;
    doing->SetActive(content.status == Status::Doing);
    ShowReward(hasReward ? content.rewardValue : "");
    confirm_label->text = hasReward ? "" : content.buttonLabel;

    // The plate of a reward comes together with its icon.
    confirm->SetActive(!confirm_label->text->empty());
    reward_icon->SetImage(hasReward ? content.rewardIcon : "", [this] { confirm->SetActive(true); });
    banner->SetImage(content.bannerUrl);
}

// The icon, the number and its unit stand side by side around the middle of the plate.
void CellCrossPromotionInfo::ShowReward(const std::string& value)
{
    const std::string unit = UnitOf(value);
    reward_label->text = value.substr(0, value.size() - unit.size());
    reward_label_won->text = unit;

    auto* icon = reward_icon->GetComponent<platform::Picture>();
    icon->GetRect().SetPivot({0.5f, 0.5f}); // An icon without a number stands here.
    Util::FitIconTextPositionX(icon, reward_label.Get(), 0, REWARD_GAP);
    const float aside = unit.empty() ? 0 : reward_label_won->PreferredWidth() / 2;
    Util::MoveToX(icon->GetObject(), icon->GetObject().Position().x - aside);
    Util::MoveToX(reward_label->GetObject(), reward_label->GetObject().Position().x - aside);
    Util::MoveToX(reward_label_won->GetObject(),
                  reward_label->GetObject().Position().x + reward_label->PreferredWidth());
}

void CellCrossPromotionInfo::Dispose()
{
    banner->Dispose();
    reward_icon->Dispose();
}

void CellCrossPromotionInfo::OnButtonEvent(platform::Button& button)
{
    if (const EVENT_CELL_SELECT selected = OnSelected) // The call may fill this cell anew.
        selected(index);
}
}
