/*
 * Runs the reward panel from its opening to the flight of the icons. Play fills the panel and
 * allows leaving; a press or a call of Exit then starts Co_Exit, which lifts copies of the visible
 * icons, closes the panel, flies the copies away and calls the completion. The copies are made
 * once in OnCreated and move between two lists, _iconEffectos for spare ones and
 * _activedIconEffectors for those in use, until Clear brings them back.
 */
#include "puzzle/hud/clear/IGClearRewardUI.h"

#include "assets/objects/ObjectCreator.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/TouchUtil.h"
#include "framework/ui/effects/Effector.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/hud/clear/IGClearRewardContainerUI.h"
#include "puzzle/hud/clear/IGClearRewardIconUI.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/ESortingOrder.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Seconds;
using ProjectExtensions::Locale;
using Result = IGData::Result;

FIELDS(IGClearRewardUI, _rtContent, _txtTitle, _txtScript, _txtGachaIcon, _particleFlower, _resultEffector,
       _gachaIconEffector, _containers)

namespace
{
constexpr int FLYING_ICON_COUNT = 6;
constexpr float FLIGHT_TIME = 0.7f;
constexpr std::string_view GACHA_REWARD = "3";

bool HasManyRewards()
{
    // Two rewards still go into the small container; three need the big one.
    return Result::Rewards.size() > 2;
}
}

void IGClearRewardUI::OnCreated()
{
    IGBaseUI::OnCreated();
    for (int i = 0; i < FLYING_ICON_COUNT; ++i)
        _iconEffectos.push_back(ObjectCreator::CreateObjFromAssetBundle<IGClearRewardIconUI>(
            "IMG_icon", &GetObject(), {}, false));
    // Play shifts the content from this resting place; starting from the current position instead
    // would add up the shifts of several openings.
    _originContentPosition = _rtContent->AnchoredPosition();
    SetSortingOrder(_particleFlower->Name(), ESortingOrder::FRONT);
    _txtGachaIcon->text = Locale("WORLD_UI_MAIN_GACHA");
}

void IGClearRewardUI::OnFrame()
{
    if (TouchUtil::WasPressed())
        Exit();
}

void IGClearRewardUI::Clear()
{
    // The list is emptied before the walk, so each icon ends up in one list only and a second
    // Clear finds nothing to return.
    for (IGClearRewardIconUI* icon : std::exchange(_activedIconEffectors, {}))
    {
        icon->Clear();
        icon->Hide();
        _iconEffectos.push_back(icon);
    }
}

// ---- Opening

void IGClearRewardUI::Play(Completion completion)
{
    _completeCallback = std::move(completion);
    _resultEffector->Rebind();
    _gachaIconEffector->GetObject().SetActive(false);
    ShowTexts();
    ChooseContainer();
    if (!_currentContainer)
        return;
    const float extra = _currentContainer->SetDisplay();
    // The content moves by half of what the panel grew: two more rows of 100 give an extra of 200
    // and a shift of 100.
    _rtContent->SetAnchoredPosition(_originContentPosition + platform::Vec2{0, extra / 2});
    _particleFlower->SetActive(HasManyRewards());
    PlayBgm("bgm_result");
    _isAvailabledExit = true;
}

void IGClearRewardUI::ShowTexts()
{
    constexpr std::array CHEERS{"result_good1", "result_excellent1", "result_wonderful1"};
    // The clamp keeps the index inside CHEERS: 0 stars are greeted like 1, and the highest index
    // is 2.
    const int stars = std::clamp(Result::StarCount.Get(), 1, 3);
    PlaySfx(CHEERS[stars - 1]);
    _txtTitle->text = Locale(platform::Format("POPUP_INGAME_REWARD_TITLE_{0}", stars));
    _txtScript->text = IGData::Stage::IsReplayStage()
                           ? Locale("POPUP_INGAME_REWARD_DESC_1")
                           : Locale("POPUP_INGAME_REWARD_DESC_2", Result::StageNumber.Get());
}

void IGClearRewardUI::ChooseContainer()
{
    using enum IGClearRewardContainerUI::ContainerType;
    _currentContainer = nullptr;
    for (const auto& container : _containers)
    {
        const bool fits = container->Type() == (HasManyRewards() ? BIG : SMALL);
        // Containers of the other type are switched off too, so one left from an earlier opening
        // does not stay in view.
        container->GetObject().SetActive(fits);
        if (fits)
            _currentContainer = container.Get();
    }
}

// ---- Closing

void IGClearRewardUI::Exit()
{
    if (_isAvailabledExit && _currentContainer)
        StartRoutine(Co_Exit());
}

platform::Routine IGClearRewardUI::Co_Exit()
{
    constexpr float REST = 0.4f;
    // Taken back before the first wait, so presses during the exit do not start a second one.
    _isAvailabledExit = false;
    PlaySfx("result_disappear");
    // The icons are lifted right away; the wait lasts as long as the longest of their clips.
    co_await Seconds(LiftIcons());

    _resultEffector->PlayAnimator("Close");
    for (IGClearRewardIconUI* icon : _activedIconEffectors)
        Fly(*icon);
    // All flights start together and take 0.7 seconds, so the completion comes after 1.1 seconds,
    // 0.4 after the landing.
    co_await Seconds(FLIGHT_TIME + REST);

    // The callback is moved out before it is called, so it runs once, and a Play from within it
    // can store a new one.
    if (const Completion completion = std::exchange(_completeCallback, {}))
        completion();
    Clear();
}

float IGClearRewardUI::LiftIcons()
{
    float longest = 0;
    for (const IGClearRewardIconUI* shown : _currentContainer->VisibleIcons())
    {
        // When the six spare icons are used up, further rewards get no copy and do not fly.
        if (_iconEffectos.empty())
            break;
        IGClearRewardIconUI& icon = *_activedIconEffectors.emplace_back(_iconEffectos.back());
        _iconEffectos.pop_back();
        if (shown->Id() == GACHA_REWARD)
        {
            _gachaIconEffector->GetObject().SetActive(true);
            _gachaIconEffector->PlayAnimator("BTN_Gacha_Ingame_In");
        }
        icon.Show();
        // The id brings the picture, and Fly reads it later to choose the target; count and bonus
        // do not matter for a copy.
        icon.SetDisplay(shown->Id(), 0, 0);
        icon.GetObject().SetWorldPosition(shown->IconPosition());
        icon.PlayAnimator("Action");
        longest = std::max(longest, icon.GetCurrentAnimatorLength());
    }
    return longest;
}

void IGClearRewardUI::Fly(IGClearRewardIconUI& icon)
{
    const bool isGacha = icon.Id() == GACHA_REWARD;
    // The gacha reward flies to the gacha icon that LiftIcons switched on, the others to the
    // default position.
    const IGBezier::BezierSettings flight{.Duration = FLIGHT_TIME,
                                          .Start = icon.GetObject().WorldPosition(),
                                          .End = isGacha ? _gachaIconEffector->GetObject().WorldPosition()
                                                         : platform::Vec3{}};
    // The icon lives as long as this does, for it stands below.
    const auto arrive = [this, &icon, isGacha]
    {
        icon.Hide();
        if (isGacha)
            _gachaIconEffector->PlayAnimator("BTN_Gacha_Ingame_Out");
    };
    IGBezier::it().PlayBezier3(icon.GetObject(), flight, platform::WhileAlive(this, arrive));
}
}
