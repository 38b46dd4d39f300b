#include "shell/rewards/PopupCommonReward.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/events/UserStarCollectorInfo.h"
#include "server/records/rewards/Reward.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/shop/EItemType.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/StarArriveRewardItem.h"

namespace game
{
using namespace platform;
using QelExtensionMethod::ToInt;

FIELDS(PopupCommonReward, BTN_OK, BTN_Claim, TXT_Coin, TXT_HeartTime, TXT_Desc, IMG_Item, IMG_AttendReward,
       _root1, _items, OnClaim)
TEMPLATE(PopupCommonReward, "Prefab/Popup/PopupCommonReward")

namespace
{
constexpr Vec2 LARGE_ICON{250, 250};
constexpr Vec2 USUAL_ICON{200, 200};
}

void PopupCommonReward::PrevOpen()
{
    QelPopup::PrevOpen();
    const std::vector<RewardData> rewards = RewardData::ParseItemIDs(GetParam<std::string>("Reward"), false);
    _root1->SetActive(rewards.size() == 1);
    if (rewards.size() == 1)
        ShowOne(rewards.front());
    else
        ShowTiles(rewards);

    if (HasParam("AttendReward"))
    {
        IMG_AttendReward->SetActive(true);
        IMG_Item->GetObject().SetActive(false);
        TXT_Coin->GetObject().SetActive(false);
    }
    TXT_Desc->text = GetParam<std::string>("Desc");

    _isStarCollect = GetParam<bool>(KEY_IS_STAR_COLLECT);
    _isEveneAttend = GetParam<bool>(KEY_IS_EVENT_ATTEND);
    _isEveneTovelaStage = GetParam<bool>(KEY_IS_EVENT_TOVELA_STAGE);
    BTN_Claim->SetActive(HasClaim());
    BTN_OK->SetActive(!HasClaim());
}

void PopupCommonReward::ShowOne(const RewardData& reward)
{
    const bool isLarge = reward.reward_type == static_cast<int>(ERewardType::COIN) ||
                         reward.reward_sub == EItemType::EVENT_ATTEND_COUPON;
    IMG_Item->sprite = reward.GetSpriteImage();
    UiRect::On(IMG_Item->GetObject()).SetSize(isLarge ? LARGE_ICON : USUAL_ICON);

    const bool isTime = reward.reward_sub == EItemType::INFINITE_HEART;
    TXT_Coin->GetObject().SetActive(!isTime);
    TXT_HeartTime->GetObject().SetActive(isTime);
    TXT_Coin->text = Format("x{0}", reward.reward_count);
    TXT_HeartTime->text = reward.limitTime();
}

void PopupCommonReward::ShowTiles(const std::vector<RewardData>& rewards)
{
    for (size_t i = 0; i < std::min(rewards.size(), _items.size()); ++i)
    {
        _items[i]->GetObject().SetActive(true);
        _items[i]->SetUI(rewards[i]);
    }
}

// ---- Claiming

void PopupCommonReward::PressDimmedExit()
{
    if (HasClaim())
        OnClaim();
    else
        Close();
}

void PopupCommonReward::OnClaim()
{
    if (_isStarCollect)
        ClaimStarCollector();
    if (_isEveneAttend)
        ClaimEvent(EEventID::EVENT_ATTEND, "day");
    if (_isEveneTovelaStage)
        ClaimEvent(EEventID::TOVELA_STAGE, "stage");
}

void PopupCommonReward::ClaimStarCollector()
{
    const auto collector = ServerModel::Instance().user_star_collector_info();
    if (!collector)
    {
        Close();
        return;
    }
    const auto ended = [this](bool success) { CloseClaimed(success); };
    Server::Instance().starcollector_reward(CoverCall(*this, ended), ToInt(collector->season()),
                                            ToInt(collector->group_id()),
                                            GetParam<int>(KEY_RANK_STAR_COLLECT));
}

void PopupCommonReward::ClaimEvent(int eventId, std::string_view levelKey)
{
    const auto dismissed = [popup = Ref<QelPopup>(this)](const HashtablePtr&)
    {
        if (popup)
            popup->Close();
    };
    const auto ended = [this, dismissed](bool success)
    {
        if (!success)
        {
            PopupSimple::Alert({ProjectExtensions::Locale("REWARD_CLAIM_FAILED"), EAlertPicture::Trouble}, {},
                               dismissed);
            return;
        }
        CloseClaimed(true);
    };
    const std::optional<std::string> text = _param->Read<std::string>(levelKey);
    Server::Instance().aopen_reward(CoverCall(*this, ended), eventId,
                                    text ? ToInt(*text) : GetParam<int>(levelKey));
}

void PopupCommonReward::CloseClaimed(bool success)
{
    SetParam(KEY_IS_CLAIMED, success);
    ServerModel::Instance().reward_list().ClearFromServer();
    Close();
}
}
