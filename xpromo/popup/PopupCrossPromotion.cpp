/*
 * Fills the popup's list with cells and fits the frame to the screen. SetInfo is the way in: it
 * writes the help texts, reads the screen's shape, clears the old cells, makes new ones and lays
 * them out, in that order. The offer's timer runs it again when it ends. Both cell templates serve
 * as cells themselves before a clone is made, and the index UNUSED marks a template as free. After
 * that, scrolling only switches the covers at the edges.
 */
#include "xpromo/popup/PopupCrossPromotion.h"

#include "framework/core/text/StringHelper.h"
#include "framework/ui/ports/UiSoundPort.h"
#include "platform/draw/output/Screen.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/popup/CellCrossPromotionInfoEvent.h"
#include "xpromo/popup/PromotionChoice.h"
#include "xpromo/widgets/ScrollableButton.h"

namespace game::CrossPromotion
{
using platform::UiRect;

FIELDS(PopupCrossPromotion, Background, m_ScrollRect, m_PrefabCell, m_PrefabCellEvent, container, Empty,
       Cover_L, Cover_R, Cover_T, Cover_B, help, close, helpClose, label_top, label_bottom, help_label,
       help_install, help_mission, help_play)

namespace
{
constexpr float END_MARGIN = 10;
constexpr float BESIDE_THE_FRAME = 90; // The room on either side of a screen that lies.
// A scroll position this close to 0 or 1 counts as the end, so rounding leaves no cover standing
// there.
constexpr float AT_AN_END = 0.0001f;

std::optional<int> TunedCount(std::string_view key)
{
    const auto value = Manager::Instance().GetSystemValue(key);
    return value ? std::optional(value->intValue()) : std::nullopt;
}

// The server writes line breaks as a backslash and an n, and some of them twice.
std::string WithLineBreaks(std::string text)
{
    // The written breaks must become real ones first, since the next step looks for real ones: a
    // doubled break turns into two, then into one.
    StringHelper::ReplaceAll(text, "\\n", "\n");
    StringHelper::ReplaceAll(text, "\n\n", "\n");
    return text;
}

std::string RewardText(std::string_view amount)
{
    return "+" + Util::ParseLargeIntValue(amount);
}
}

void PopupCrossPromotion::OnCreated()
{
    // Kept before FitFrame first changes the size; each later fit starts from it.
    _uprightFrame = Background->Size();
    m_ScrollRect->Moves().Subscribe(*this, [this](platform::Vec2 progress)
                                    { OnScrollEventForCover(progress.x, progress.y); });
}

void PopupCrossPromotion::OnEnabled()
{
    GetComponent<platform::Animator>()->Play("Open");
    UiSoundPort::Current().Play("popup_open@sfx_ui", "sfx");
}

void PopupCrossPromotion::SetInfo()
{
    const Manager& manager = Manager::Instance();
    helpClose->GetObject().SetActive(false);
    help_label->text = manager.GetUIText("POPUP_HELP_LABEL");
    label_top->text = manager.GetUIText("POPUP_HELP_TITLE");
    label_bottom->text = manager.GetUIText("POPUP_HELP_DESCRIPTION");
    help_install->text = manager.GetUIText("POPUP_HELP_INFO_INSTALL");
    help_mission->text = manager.GetUIText("POPUP_HELP_INFO_MISSION");
    help_play->text = manager.GetUIText("POPUP_HELP_INFO_PLAY");

    const platform::Vec2 screen = platform::Screen::Size();
    // Read anew on each call, so a turned screen gets its layout with the next SetInfo. A square
    // screen counts as lying.
    _isVerticalMode = screen.x < screen.y;
    RemoveSlots();
    CreateSlots();
    SetSlotPosition();
}

// ---- Cells

// The templates are cells too, and stay.
void PopupCrossPromotion::RemoveSlots()
{
    // The pictures go back first, while the list still names the cells and none is destroyed.
    Dispose();
    for (const auto& cell : _cellList)
    {
        const bool isTemplate = cell == m_PrefabCell || cell == m_PrefabCellEvent;
        // Frees a template for AddCell; without this the next filling would clone it and leave the
        // template itself hidden.
        cell->index = CellCrossPromotionInfo::UNUSED;
        cell->GetObject().SetActive(false);
        if (!isTemplate)
            cell->GetObject().Destroy();
    }
    _cellList.clear();
}

void PopupCrossPromotion::CreateSlots()
{
    Manager& manager = Manager::Instance();
    _spOffer = manager.GetValidSpecialOffer();
    const PromotionChoice choice{
        .recommendedApps = manager.GetRecommendXPromoApps(),
        .countByWeight = TunedCount(CSystemID::promo_count_by_weight),
        .countByOrder = TunedCount(CSystemID::promo_count_by_order),
    };
    _infoList =
        choice.From(manager.GetValidCrossPromotionInfoList(_spOffer ? _spOffer->related_xpromo_id : 0));

    m_PrefabCell->GetObject().SetActive(false);
    m_PrefabCellEvent->GetObject().SetActive(false);
    if (_spOffer)
    {
        // RemoveSlots has freed this template, so AddCell fills the template itself and no clone.
        // That is why SetEventData can be called on it directly.
        AddCell(*m_PrefabCellEvent, InfoOf(*_spOffer));
        // When the time is up the whole list is rebuilt, and _spOffer with it.
        m_PrefabCellEvent->SetEventData(*_spOffer, [this] { SetInfo(); });
    }
    for (const auto& promotion : _infoList)
        AddCell(*m_PrefabCell, InfoOf(*promotion));
    Empty->SetActive(_cellList.empty());
}

void PopupCrossPromotion::AddCell(CellCrossPromotionInfo& prefab, const Info& info)
{
    // SetInfo gives the cell an index from 0 up, so a template is free just once per filling. With
    // an offer and three promotions, the offer's template gets 0, the other template 1, and two
    // clones 2 and 3.
    const bool isFree = prefab.index == CellCrossPromotionInfo::UNUSED;
    CellCrossPromotionInfo& cell = isFree ? prefab : platform::Clone(prefab, container.Get());
    cell.GetObject().SetActive(true);
    cell.OnSelected = [this](int idx) { OnCellSelected(idx); };
    Info numbered = info;
    // The size before the cell is added is its place in the list, which OnCellSelected later turns
    // back into an offer or a promotion.
    numbered.idx = static_cast<int>(_cellList.size());
    cell.SetInfo(numbered);
    _cellList.emplace_back(&cell);
}

PopupCrossPromotion::Info PopupCrossPromotion::InfoOf(const SpecialOffer& offer) const
{
    const UserPromoPtr mine = Manager::Instance().GetUserPromo(offer.related_xpromo_id);
    // "3:12:500" has three parts and shows the 500 with a plus; a shorter text shows no amount.
    const std::vector<std::string_view> reward = StringHelper::Split(offer.reward_item_ids, ':');
    constexpr size_t AMOUNT = 2; // The amount stands behind kind and item.
    return {
        .inDestAppId = offer.dest_app_id,
        .status = mine && mine->GetStatus() == Status::progressing ? CellCrossPromotionInfo::Status::Doing
                                                                   : CellCrossPromotionInfo::Status::None,
        .bannerUrl = offer.banner_url,
        .infoText = WithLineBreaks(offer.banner_text),
        .rewardIcon = offer.reward_icon,
        .rewardValue = reward.size() > AMOUNT ? RewardText(reward[AMOUNT]) : "",
        .buttonLabel = "",
    };
}

// A promotion that is done or over leads to its app all the same.
PopupCrossPromotion::Info PopupCrossPromotion::InfoOf(const Xpromo& promotion) const
{
    using CellStatus = CellCrossPromotionInfo::Status;
    const Manager& manager = Manager::Instance();
    const UserPromoPtr mine = manager.GetUserPromo(promotion.id);
    const Status status = mine ? mine->GetStatus() : Status::none;
    // Being complete or outside its dates both end in Done, for which the cell leaves out the
    // reward and shows the button's label. The app's default text then replaces the banner's.
    const bool isOver = status == Status::complete || !promotion.IsAvailableDate(TimeManager::GetUtcNow());
    const std::string text =
        isOver ? manager.GetUIText("APP_" + std::to_string(promotion.dest_app_id) + "_DEFAULT")
               : promotion.banner_text;
    return {
        .inDestAppId = promotion.dest_app_id,
        .status = isOver                          ? CellStatus::Done
                  : status == Status::progressing ? CellStatus::Doing
                                                  : CellStatus::None,
        .bannerUrl = promotion.banner_url,
        .infoText = WithLineBreaks(text),
        .rewardIcon = promotion.reward_icon,
        .rewardValue = RewardText(promotion.reward_value),
        .buttonLabel = promotion.banner_btn,
    };
}

// Puts the cells one after the other, downwards, or to the right on a screen that lies.
void PopupCrossPromotion::SetSlotPosition()
{
    m_ScrollRect->isHorizontal = !_isVerticalMode;
    m_ScrollRect->isVertical = _isVerticalMode;
    UiRect& content = UiRect::On(*container);
    // Side and SetSize take 0 for the width and 1 for the height.
    const int axis = _isVerticalMode ? 1 : 0;
    float length = 0;
    for (const auto& cell : _cellList)
    {
        UiRect& rect = UiRect::On(cell->GetObject());
        // Upwards is positive, so a column grows into negative y: cells 200 high stand at 0, -200
        // and -400, and the content becomes 610 long with its margin.
        rect.SetAnchoredPosition(_isVerticalMode ? platform::Vec2{0, -length} : platform::Vec2{length, 0});
        length += rect.Side(axis);
        auto* button = cell->GetObject().GetInChildren<ScrollableButton>();
        button->horizontal = !_isVerticalMode;
        button->vertical = _isVerticalMode;
    }
    if (!_cellList.empty())
        content.SetSize(axis, length + END_MARGIN);
    // Comes after the content has its length, because the frame's width is worked out from it.
    FitFrame();
    // The upper left end is the start of the list in both directions. The covers are then set
    // directly for the new cells, without relying on a scroll event.
    m_ScrollRect->SetPosition({0, 1});
    OnScrollEventForCover(0, 1);
}

// On a screen that lies the frame is as low as one row of cells, and as wide as they and the screen allow.
void PopupCrossPromotion::FitFrame()
{
    // Undoes an earlier fit. The measure of what surrounds the list, below, is only right while
    // the frame has its upright size.
    Background->SetSize(_uprightFrame);
    if (_isVerticalMode || _cellList.empty())
        return;
    const UiRect& list = m_ScrollRect->Viewport();
    UiRect& content = UiRect::On(*container);
    const float cellHeight = UiRect::On(m_PrefabCell->GetObject()).Height();
    content.SetSize(1, cellHeight);
    // What the frame needs beyond the list itself, on both axes.
    const platform::Vec2 around = _uprightFrame - list.Size();
    const float widest = platform::Screen::View().width - 2 * BESIDE_THE_FRAME;
    // With an upright frame of 600 by 900, 40 by 200 around the list, content 1210 wide, cells 300
    // high and a view of 1280, the width wanted is 1250, the limit 1100, and the frame becomes
    // 1100 by 500. The inner max keeps the upper bound from falling below the lower one, which
    // std::clamp does not allow.
    Background->SetSize(
        {std::clamp(around.x + content.Width(), _uprightFrame.x, std::max(widest, _uprightFrame.x)),
         around.y + cellHeight});
}

void PopupCrossPromotion::Dispose()
{
    // The cells stay in the list; emptying it is left to RemoveSlots.
    for (const auto& cell : _cellList)
        cell->Dispose();
}

void PopupCrossPromotion::OnScrollEventForCover(float scrollProgress_x, float scrollProgress_y)
{
    const platform::Vec2 shown = m_ScrollRect->PartShown();
    // If the whole list is in view, no cover shows, whatever the position.
    const bool scrolls = (_isVerticalMode ? shown.y : shown.x) < 1;
    const auto show = [&](const platform::Ref<platform::Object>& cover, bool isAlongTheList, bool goesOn)
    { cover->SetActive(scrolls && isAlongTheList && goesOn); };
    // Height counts from below: at the start of a column y is 1, so the top cover is off and the
    // bottom one on.
    show(Cover_T, _isVerticalMode, scrollProgress_y < 1 - AT_AN_END);
    show(Cover_B, _isVerticalMode, scrollProgress_y > AT_AN_END);
    show(Cover_L, !_isVerticalMode, scrollProgress_x > AT_AN_END);
    show(Cover_R, !_isVerticalMode, scrollProgress_x < 1 - AT_AN_END);
}
}
