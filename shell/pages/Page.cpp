/*
 * Fits pages to the screen and gives them what they share. The sizes rest on Wideness: a screen
 * wider than the design stretches widths, a narrower one heights, so at least one side keeps its
 * designed size. The rest tells whether loaded data is still fresh, whether a cover is shown, and
 * when the lobby turns to a page.
 */
#include "shell/pages/Page.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "platform/draw/output/Screen.h"
#include "platform/ui/UiRect.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/LockCover.h"

namespace game
{
using platform::Screen;
using platform::Vec2;
using platform::Vec3;

namespace
{
// How much wider than the design the screen is at the same height; below 1 on a narrow one.
float Wideness()
{
    // A screen of 1080 x 2400 gives 1080 * 1280 / (2400 * 720) = 0.8.
    return Screen::Size().x * Screen::DESIGN.y / (Screen::Size().y * Screen::DESIGN.x);
}
}

bool Page::IsFresh(const std::optional<platform::RunningTime>& loaded)
{
    constexpr int SERVICE_COOL_DOWN = 60'000;
    // Outside service builds the fallback is 0, and no age is below that, so without a value
    // nothing counts as fresh.
    const int milliseconds = ServerStatics::Systems::GetValue<int32_t>(
        ESystem::REQ_PAGE_INFO_COOLTIME_MSEC, QelBuildSettings::IsService() ? SERVICE_COOL_DOWN : 0);
    return loaded && loaded->Age().TotalMilliseconds() < milliseconds;
}

// ---- The screen

Vec2 Page::GetFullScreenSize()
{
    return {CalcResoultionFloat(Screen::DESIGN.x, true), CalcResoultionFloat(Screen::DESIGN.y, false)};
}

bool Page::IsScreenRatioBig()
{
    return Wideness() > 1;
}

Vec3 Page::CalcResoultionVector(const Vec3& value)
{
    return {CalcResoultionFloat(value.x, true), CalcResoultionFloat(value.y, false), value.z};
}

float Page::CalcResoultionFloat(float value, bool scalesWithWidth)
{
    // At 0.8 a width of 720 stays and a height of 1280 becomes 1600; at 1.25 the width becomes 900
    // and the height stays.
    return scalesWithWidth ? value * std::max(Wideness(), 1.f) : value / std::min(Wideness(), 1.f);
}

float Page::RESOLUTION_VERTICAL_GAP()
{
    const float notches = SafeAreaHelper::TopClearance() + SafeAreaHelper::BottomClearance();
    // Notches are converted to the layout's units first: on 1080 x 2400 with 90 pixels of notches
    // it is 1600 - 1280 - 60 = 260.
    return GetFullScreenSize().y - Screen::DESIGN.y - Screen::DESIGN.x / Screen::Size().x * notches;
}

// ---- A page

void Page::OnCreated()
{
    _initialized = true;
    isScreenWidthChanged = IsScreenRatioBig();
}

bool Page::IsCovered() const
{
    const auto* cover = GetObject().GetInChildren<LockCover>(true);
    return cover && cover->GetObject().IsActiveSelf();
}

void Page::InitPageRectTrasform()
{
    // With anchor and pivot both on the left side, a position of zero keeps the left edges
    // together at any width.
    constexpr Vec2 LEFT{0, 0.5f};
    GetObject().SetScale(1);
    RTransform().SetAnchors(LEFT);
    RTransform().SetPivot(LEFT);
    RTransform().SetAnchoredPosition({});
    RTransform().SetSize(GetFullScreenSize());
}

void Page::ForcedUpdateSizeDelta(float width, float height)
{
    RTransform().SetSizeDelta({width, height});
}

platform::UiRect& Page::RTransform() const
{
    return platform::UiRect::On(GetObject());
}

void Page::WhenTurnedTo(std::function<void()> arriving)
{
    // PageType is read at each event, not on subscribing.
    Lobby::Instance()
        ->WillPageChange()
        .Where([this](int page) { return page == PageIndex(PageType); })
        .Subscribe(*this,
                   [arriving = std::move(arriving)](int)
                   {
                       SoundManager::Instance().Play("sfx_slide_page");
                       arriving();
                   });
}

void Page::ShowTopUI(bool isShown)
{
    Lobby::Instance()->TopUI->GetObject().SetActive(isShown);
}
}
