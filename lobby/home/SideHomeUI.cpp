/*
 * Keeps the icons in the two columns in step with what each LobbyFeature answers. News and
 * SetAllSideUI go through Update to SetSideUI, which creates, refreshes or destroys one icon, and
 * RefreshSideUI then sorts both columns. The tick of every second takes icons away but adds none.
 * Entries stay in _icons once made, so a reference that tests false there means that the icon
 * isn't up.
 */
#include "lobby/home/SideHomeUI.h"

#include "framework/core/controllers/QelAppController.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/IHomeSideUI.h"
#include "shell/pages/Page.h"

namespace game
{
using platform::Object;
using enum ESideUIType;

FIELDS(SideHomeUI, _leftContainer, _rightContainer)

namespace
{
bool HomeSideUISortCompare(const IHomeSideUI* first, const IHomeSideUI* second)
{
    return first->GetSortNum() < second->GetSortNum();
}

// The column's first child is no icon, and stays on top.
void Sort(const Object& column)
{
    // Each icon in turn goes to the end, so sort numbers 30, 10, 20 are moved as 10, 20, 30 and
    // end in that order. Equal numbers keep their places.
    std::vector<IHomeSideUI*> icons = column.GetAllInChildren<IHomeSideUI>(true);
    std::ranges::stable_sort(icons, HomeSideUISortCompare);
    for (const IHomeSideUI* icon : icons)
        icon->GetGameObj().SetAsLastSibling();
}
}

void SideHomeUI::OnCreated()
{
    constexpr float ON_WIDE_SCREENS = 0.95f;
    constexpr float LARGEST = 1.27f; // As on a screen of 3:4. None is higher for being wider.
    ObserverManager::it().AddEventListener(*this, EObserverEventKey::UI_UPDATE_HOME_SIDE_UI);
    QelAppController::Instance().Register(*this);
    const bool isWide = Page::IsScreenRatioBig();
    const float scale = isWide ? std::min(Page::CalcResoultionFloat(ON_WIDE_SCREENS, true), LARGEST)
                               : Page::CalcResoultionFloat(1, false);
    _leftContainer->SetScale(scale);
    _rightContainer->SetScale(scale);
}

void SideHomeUI::OnNewSecond()
{
    // DeleteSideUI leaves the map's entry in place, so the loop may go on. An icon that exists was
    // made through WithIcon(kind), hence no test for null here.
    for (const auto& [kind, icon] : _icons)
    {
        if (icon && !LobbyFeature::WithIcon(kind)->ShowsIcon())
            DeleteSideUI(*icon);
    }
}

void SideHomeUI::ReceiveEvent(EObserverEventKey inEventKey, const Hashtable& inParam)
{
    const auto kind = inEventKey == EObserverEventKey::UI_UPDATE_HOME_SIDE_UI
                          ? inParam.Read<ESideUIType>("sideUI")
                          : std::nullopt;
    // Without a kind, as with any other key, nothing is updated and the columns are just sorted
    // again.
    if (kind == ALL)
    {
        SetAllSideUI();
        return;
    }
    if (kind)
        Update(*kind, inParam.IsTrue("isForced"));
    RefreshSideUI();
}

void SideHomeUI::SetAllSideUI()
{
    for (const std::unique_ptr<LobbyFeature>& feature : LobbyFeature::All())
    {
        if (feature->HasIcon())
            Update(feature->GetPlace().icon, false);
    }
    RefreshSideUI();
}

void SideHomeUI::Update(ESideUIType kind, bool isForced)
{
    if (kind == ATTEND)
        return SetFirstPaymentSideUI();
    // A forced update hides an obeying icon without asking ShowsIcon.
    if (LobbyFeature* feature = LobbyFeature::WithIcon(kind))
        SetSideUI(kind, !(isForced && feature->GetPlace().obeysForce) && feature->ShowsIcon());
}

void SideHomeUI::SetFirstPaymentSideUI()
{
    if (LobbyFeature* attendance = LobbyFeature::WithIcon(ATTEND))
        SetSideUI(ATTEND, attendance->ShowsIcon());
}

void SideHomeUI::SetSideUI(ESideUIType kind, bool isShown)
{
    // This adds an empty entry for a kind that has not been asked for before.
    platform::Ref<Object>& icon = _icons[kind];
    if (!isShown)
    {
        if (icon)
            DeleteSideUI(*icon);
        return;
    }
    if (!icon)
    {
        // Created inactive, so that SetSideUIInfo runs first and the test below then puts it into
        // a column.
        icon = &platform::Instantiate(LobbyFeature::WithIcon(kind)->GetPlace().iconPath, nullptr,
                                      {.active = false});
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
    // Sort gathers the children of a column, so the icon leaves it before it is destroyed.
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
    const auto icon = inType == FAM_CHEST ? _icons.find(FAM_CHEST) : _icons.end();
    return icon == _icons.end() ? nullptr : icon->second.Get();
}

platform::Routine SideHomeUI::Co_InLobbyAnimaion()
{
    // The animations run one after another. Icons may be added meanwhile, as insertion leaves a
    // map's iterators valid.
    for (const auto& [kind, icon] : _icons)
    {
        if (icon)
            co_await icon->Get<IHomeSideUI>()->OnLobbyAnimation();
    }
}
}
