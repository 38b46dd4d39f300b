// What the home page plays when the player arrives. Its routines run on the lobby, which stays active when
// the page doesn't.
#include "framework/ui/controls/TouchUtil.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/SideHomeUI.h"
#include "lobby/home/StageButton.h"
#include "lobby/rewards/ChestStarView.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/ui/Button.h"
#include "platform/ui/Pointers.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
using platform::Routine;

namespace
{
// What was meant with a tap that the covered page did not hear.
void PassOn(platform::Vec2 tap)
{
    const platform::Object* hit = platform::Pointers::FindAt(tap);
    auto* button = hit ? hit->GetInParents<platform::Button>() : nullptr;
    if (button && button->GetObject().IsInside(LobbyScene::Instance()->GetObject()))
        button->Click();
}
}

void PageAdventureManager::HearEarlyTap()
{
    if (const platform::PointerEvent* press = platform::Pointers::Current().NewPress())
        _earlyTap = press->position;
}

Routine PageAdventureManager::Co_InLobbyAnimaions()
{
    const std::optional<platform::Vec2> earlyTap = std::exchange(_earlyTap, std::nullopt);
    if (LobbyScene::Instance()->CurrentPageType() != EPageType::HOME)
    {
        _stageButton->ShowCurrentStage(); // Another may wait there by now, as when a league has begun.
        co_return;
    }
    _isAnimSkip = false;
    _animList.clear();
    _animList.push_back(chestStar->OnLobbyAnimation());
    _animList.push_back(_sideHomeUI->Co_InLobbyAnimaion());
    _animList.push_back(_stageButton->OnLobbyAnimation());
    if (earlyTap && Skip(*earlyTap))
        co_return;
    _animCover = ScreenCover(ScreenCover::UNSEEN, platform::WhileAlive(this, [this] { OnLobbyAnimSkip(); }));
    while (!_animList.empty())
    {
        Routine next = std::move(_animList.front());
        _animList.pop_front();
        co_await std::move(next);
    }
    _isAnimSkip = true;
    _animCover.Lift();
}

void PageAdventureManager::OnLobbyAnimSkip()
{
    if (const auto touch = TouchUtil::GetTouch0())
        Skip(touch->RawTouch.position);
}

// Also the last animation can be skipped, and none twice. Whatever is new on the screen comes before what was
// meant with the tap.
bool PageAdventureManager::Skip(platform::Vec2 tap)
{
    if (std::ranges::any_of(LobbyFeature::All(), &LobbyFeature::HasGuideForArrival) ||
        std::exchange(_isAnimSkip, true))
        return false;
    LobbyScene& lobby = *LobbyScene::Instance();
    lobby.SkipLobbyAnimations();
    _animCover.Lift();
    chestStar->SkipAnim();
    for (Routine& animation : std::exchange(_animList, {}))
        lobby.StartRoutine(std::move(animation));
    lobby.dueList.Update(lobby);
    if (!lobby.dueList.IsShowing())
        PassOn(tap);
    return true;
}
}
