/*
 * Plays a box animation and sets out up to three rewards when it bursts open, then clears them
 * away on exit. PrevOpen settles the content first and then picks and starts the box. From there
 * the animation leads: its events reach OnBoxEvent, which starts SetOpenUI once to fill the slots
 * and then show the close button. That button is also the gate for Exit, which hides it and starts
 * Co_CloseBox.
 */
#include "shell/rewards/PopupStarArriveReward.h"

#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/UiRect.h"
#include "server/records/versus/RoyalChest.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/rewards/StarArriveRewardItem.h"

namespace game
{
using namespace platform;
using ServerDatas::RoyalChest;

FIELDS(PopupStarArriveReward, BTN_Close, TXT_Screen, ANI_StartBox, ANI_SnsBox, ANI_AttendBox, ANI_RoyalBox,
       _itemRectArray, _BG, _particles)
TEMPLATE(PopupStarArriveReward, "Prefab/Popup/PopupStarArrive/PopupStarArriveReward")

namespace
{
constexpr std::string_view TILE = "Prefab/Popup/PopupStarArrive/StarArriveRewardItem";
constexpr float BACKDROP_ALPHA = 0.85f;
constexpr float FADE_IN = 0.3f;
constexpr float FADE_OUT = 1;
constexpr float BETWEEN_TILES = 0.2f;
constexpr float PAIR_X = 120;

bool IsSomething(const RewardData& reward)
{
    return reward.reward_count > 0;
}

// Empty entries keep their places.
void SortByType(std::vector<RewardData>& content)
{
    // Types 5, empty, 2 become 2, empty, 5: filled entries are copied out, sorted and dealt back
    // into the filled places. Equal types keep their order.
    std::vector<RewardData> sorted;
    std::ranges::copy_if(content, std::back_inserter(sorted), IsSomething);
    std::ranges::stable_sort(sorted, {}, &RewardData::reward_type);
    auto next = sorted.begin();
    for (RewardData& entry : content)
    {
        // Only filled entries are overwritten, and with filled ones, so this picks as many as were
        // copied out and `next` stays in range.
        if (IsSomething(entry))
            entry = *next++;
    }
}

std::string_view SkinOf(RoyalChest::EType grade)
{
    using enum RoyalChest::EType;
    if (grade == gold)
        return "yellow";
    return grade == platinum ? "purple" : "normal";
}
}

void PopupStarArriveReward::PrevOpen()
{
    QelPopup::PrevOpen();
    if (!HasParam(KEY_REWARD_TYPE))
    {
        Close(true, false);
        return;
    }
    TakeContent();
    Tween::Fade(*_BG, BACKDROP_ALPHA, FADE_IN);
    _boxAni = &ChooseBox();
    _boxAni->GetObject().SetActive(true);
    // Subscribed before the first Play, so that no event of "box_in" goes unheard.
    _boxAni->Events().Subscribe(*this, [this](const SkeletonEvent& event) { OnBoxEvent(event.name); });
    _boxAni->Play("box_in", false);
    _boxAni->Queue("open_idle", true);
    PlaySound("sfx_box_open_ready");
}

Skeleton& PopupStarArriveReward::ChooseBox()
{
    switch (GetParam<ERewardBoxType>(KEY_REWARD_TYPE))
    {
    case ERewardBoxType::SNS:
        return *ANI_SnsBox;
    case ERewardBoxType::ATTENDANCE:
        return *ANI_AttendBox;
    case ERewardBoxType::ROYAL:
        // Only the royal box reads this second parameter, so the openers of other boxes can leave
        // it out.
        ANI_RoyalBox->SetSkin(SkinOf(GetParam<RoyalChest::EType>(KEY_ROYALBOX_TYPE)));
        return *ANI_RoyalBox;
    default:
        return *ANI_StartBox;
    }
}

// At once: what comes while the box bursts open, such as an order, takes all that the model still has.
void PopupStarArriveReward::TakeContent()
{
    if (HasParam(KEY_REWARD_DATA))
        _dataList = {GetParam<RewardData>(KEY_REWARD_DATA)};
    else
        _dataList = TakeGranted(MAX_REWARD_COUNT);
    // A single reward goes to the middle slot, with an empty entry on either side.
    if (_dataList.size() == 1)
        _dataList = {RewardData(), _dataList.front(), RewardData()};
    SortByType(_dataList);
    // SetOpenUI indexes the slots by entry, so there must not be more entries than slots. Sorting
    // comes first, so the highest types are what is cut.
    _dataList.resize(std::min(_dataList.size(), _itemRectArray.size()));
}

void PopupStarArriveReward::OnBoxEvent(std::string_view name)
{
    if (name == "item")
        PlaySound("sfx_box_ready");
    else if (name != "particle")
        return;
    // Either event may come first and both may come. Only the first sets out the tiles, or they
    // would appear twice.
    if (std::exchange(_hasBurst, true))
        return;
    StartRoutine(SetOpenUI());
    for (const Ref<Object>& effect : _particles)
        effect->SetActive(true);
}

Routine PopupStarArriveReward::SetOpenUI()
{
    PlaySound("sfx_box_get_item");
    for (size_t i = 0; i < _dataList.size(); ++i)
    {
        UiRect& slot = *_itemRectArray[i];
        // Two rewards stand at x -120 and 120 and keep their height. Any other number uses the
        // places from the template.
        if (_dataList.size() == 2)
            slot.SetAnchoredPosition({i == 0 ? -PAIR_X : PAIR_X, slot.AnchoredPosition().y});
        if (IsSomething(_dataList[i]))
        {
            auto& tile = Instantiate<StarArriveRewardItem>(TILE, &slot.GetObject());
            tile.SetUI(_dataList[i]);
            _itemList.emplace_back(&tile);
        }
        // Empty entries take their time too: a single reward appears after 0.2 seconds and the
        // close button after 0.6.
        co_await Seconds(BETWEEN_TILES);
    }
    BTN_Close->SetActive(true);
    TXT_Screen->SetActive(true);
}

void PopupStarArriveReward::Exit()
{
    if (!BTN_Close->IsActiveSelf())
        return;
    // Hidden before the routine starts, so that a second Exit returns above and the box closes
    // only once.
    BTN_Close->SetActive(false);
    TXT_Screen->SetActive(false);
    StartRoutine(Co_CloseBox());
}

Routine PopupStarArriveReward::Co_CloseBox()
{
    _boxAni->Play("close", false);
    co_await Seconds(_boxAni->Length());
    for (const Ref<StarArriveRewardItem>& tile : _itemList)
        tile->ItemClose();
    PlaySound("sfx_box_collect");
    _particles.front()->SetActive(false);
    // Nobody waits for the tiles' flights: they run during this one-second fade, and the popup
    // closes after it.
    co_await Tween::Fade(*_BG, 0, FADE_OUT);
    Close(true, false);
}
}
