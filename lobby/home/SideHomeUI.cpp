#include "lobby/home/SideHomeUI.h"

#include "events/CardAttendanceManager.h"
#include "events/EventAttendHelper.h"
#include "events/OpenPackageHelper.h"
#include "events/RPEventHelper.h"
#include "events/StarCollectorHelper.h"
#include "events/TopLeagueHelper.h"
#include "events/TovelaEventStageHelper.h"
#include "events/WinningHelper.h"
#include "guild/FamChestHelper.h"
#include "platform/scene/template/Fields.h"
#include "shell/home/IHomeSideUI.h"
#include "shell/pages/Page.h"

namespace game
{
using platform::Object;
using enum ESideUIType;

FIELDS(SideHomeUI, _leftContainer, _rightContainer, templates)

namespace
{
size_t Slot(ESideUIType kind)
{
    return static_cast<size_t>(kind);
}

bool IsRunning(ESideUIType kind)
{
    int64_t season = 0;
    switch (kind)
    {
    case WINNINGSTREAK:
        return WinningHelper::IsShowOffer();
    case ATTEND:
        return CardAttendanceManager::it().isAttendable();
    case STAR_COLLECTOR:
        return StarCollectorHelper::IsJoined();
    case FAM_CHEST:
        return FamChestHelper::IsEnabledByFamChest();
    case OPENPACKAGE:
        return OpenPackageHelper::IsEnabled();
    case TOPLEAGUE:
        return TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) ||
               TopLeagueHelper::IsNeedUIReward(season);
    case EVENT_ATTEND:
        return EventAttendHelper::IsShowUI();
    case EVENT_RECOMMEND_POINT:
        return RPEventHelper::IsEventEnable();
    case TOVELA_STAGE:
        return TovelaEventStageHelper::IsShowUI();
    default:
        return false;
    }
}

bool HomeSideUISortCompare(const IHomeSideUI* first, const IHomeSideUI* second)
{
    return first->GetSortNum() < second->GetSortNum();
}

// The column's first child is no icon, and stays on top.
void Sort(const Object& column)
{
    std::vector<IHomeSideUI*> icons = column.GetAllInChildren<IHomeSideUI>(true);
    std::ranges::stable_sort(icons, HomeSideUISortCompare);
    for (const IHomeSideUI* icon : icons)
        icon->GetGameObj().SetAsLastSibling();
}
}

void SideHomeUI::OnCreated()
{
    constexpr float ON_WIDE_SCREENS = 0.95f;
    ObserverManager::it().AddEventListener(*this, EObserverEventKey::UI_UPDATE_HOME_SIDE_UI);
    const bool isWide = Page::IsScreenRatioBig();
    const float scale = Page::CalcResoultionFloat(isWide ? ON_WIDE_SCREENS : 1, isWide);
    _leftContainer->SetScale(scale);
    _rightContainer->SetScale(scale);
}

void SideHomeUI::ReceiveEvent(EObserverEventKey inEventKey, const Hashtable& inParam)
{
    const auto kind = inEventKey == EObserverEventKey::UI_UPDATE_HOME_SIDE_UI
                          ? inParam.Read<ESideUIType>("sideUI")
                          : std::nullopt;
    if (kind == ALL)
    {
        SetAllSideUI();
        return;
    }
    if (kind && Slot(*kind) < KIND_COUNT)
        Update(*kind, inParam.Read<bool>("isForced").value_or(false));
    RefreshSideUI();
}

void SideHomeUI::SetAllSideUI()
{
    SetFirstPaymentSideUI();
    for (const ESideUIType kind : {WINNINGSTREAK, STAR_COLLECTOR, FAM_CHEST, OPENPACKAGE, TOPLEAGUE,
                                   EVENT_ATTEND, EVENT_RECOMMEND_POINT, TOVELA_STAGE})
        Update(kind, false);
    RefreshSideUI();
}

void SideHomeUI::Update(ESideUIType kind, bool isForced)
{
    const bool canBeForced = kind == WINNINGSTREAK || kind == STAR_COLLECTOR || kind == FAM_CHEST;
    if (kind == ATTEND)
        SetFirstPaymentSideUI();
    else
        SetSideUI(kind, !(isForced && canBeForced) && IsRunning(kind));
}

void SideHomeUI::SetFirstPaymentSideUI()
{
    SetSideUI(ATTEND, false);
    SetSideUI(ATTEND, IsRunning(ATTEND));
}

void SideHomeUI::SetSideUI(ESideUIType kind, bool isShown)
{
    platform::Ref<Object>& icon = _icons.at(Slot(kind));
    if (!isShown)
    {
        if (icon)
            DeleteSideUI(*icon);
        return;
    }
    if (!icon)
    {
        icon = &templates[Slot(kind)].Instantiate(nullptr, {.active = false});
        icon->Get<IHomeSideUI>()->SetSideUIInfo();
    }
    if (!icon->IsActiveSelf())
        AddSideUI(*icon->Get<IHomeSideUI>());
    icon->Get<IHomeSideUI>()->SetUI();
}

void SideHomeUI::AddSideUI(IHomeSideUI& icon)
{
    icon.GetGameObj().SetParent(icon.IsLeft() ? _leftContainer.Get() : _rightContainer.Get());
    icon.GetGameObj().SetActive(true);
}

void SideHomeUI::DeleteSideUI(Object& icon)
{
    icon.SetActive(false);
    icon.SetParent(nullptr);
    icon.Destroy();
}

void SideHomeUI::RefreshSideUI()
{
    Sort(*_leftContainer);
    Sort(*_rightContainer);
}

Object* SideHomeUI::GetSideUIByType(ESideUIType inType) const
{
    return inType == FAM_CHEST ? _icons[Slot(FAM_CHEST)].Get() : nullptr;
}

platform::Routine SideHomeUI::Co_InLobbyAnimaion()
{
    if (const Object* streak = _icons[Slot(WINNINGSTREAK)].Get(); streak && WinningHelper::IsShowOffer())
        co_await streak->Get<IHomeSideUI>()->OnLobbyAnimation();
}
}
