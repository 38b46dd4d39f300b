#include "devtools/testgame/PopupTestMenu.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/CommonButton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "puzzle/hud/missions/GameMissionFragment.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/Sounds.h"

namespace game::TestScene
{
using ProjectExtensions::Locale;
using Result = IGData::Result;

FIELDS(PopupTestMenu, TXT_Title, TXT_Score, Paused, Failed, Cleared, OBJ_Clock, OBJ_GameMission, _stars,
       ButtonOn, ButtonOther)
TEMPLATE(PopupTestMenu, "Prefab/Popup/PopupTestMenu/PopupTestMenu")

void PopupTestMenu::PrevOpen()
{
    ButtonOn->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { Close(); });
    ButtonOther->OnButtonClickEvent.Subscribe(*this,
                                              [this](CommonButton*)
                                              {
                                                  SetParam(KEY_OTHER, true);
                                                  Close();
                                              });

    const auto kind = GetParam<EKind>(KEY_KIND);
    Paused->SetActive(kind == EKind::PAUSE);
    Failed->SetActive(kind == EKind::FAIL);
    const bool showsScore = kind == EKind::CLEAR || kind == EKind::TIME_UP;
    Cleared->SetActive(showsScore);
    OBJ_GameMission->GetObject().SetActive(!showsScore);
    TXT_Score->text = Locale("TEST_SCORE", Result::Score.Get());
    switch (kind)
    {
    case EKind::PAUSE:
        SetTexts(Locale("TEST_PAUSE"), "TEST_RESUME", "TEST_AGAIN");
        OBJ_GameMission->ShowMissing();
        break;
    case EKind::FAIL:
        SetTexts(Locale("TEST_FAIL"), "TEST_AGAIN", "TEST_NEXT");
        OBJ_GameMission->ShowMissing();
        break;
    case EKind::CLEAR:
        SetTexts(Locale("TEST_CLEAR", Result::StageNumber.Get()), "TEST_NEXT", "TEST_AGAIN");
        StartRoutine(Co_ShowStars());
        break;
    case EKind::TIME_UP:
        SetTexts(Locale("TEST_TIME_UP"), "TEST_AGAIN", "TEST_NEXT");
        OBJ_Clock->SetActive(true);
        for (const auto& star : _stars)
            star->Parent()->SetActive(false);
        break;
    }
}

void PopupTestMenu::SetTexts(std::string title, std::string_view onKey, std::string_view otherKey)
{
    TXT_Title->text = std::move(title);
    ButtonOn->TextButton = Locale(onKey);
    ButtonOther->TextButton = Locale(otherKey);
}

platform::Routine PopupTestMenu::Co_ShowStars()
{
    constexpr float INTERVAL = 0.35f;
    PlayBgm("bgm_result");
    for (int star = 0; star < Result::StarCount; ++star)
    {
        co_await platform::Seconds(INTERVAL);
        _stars.at(star)->SetActive(true);
        PlaySfx("sfx_get_star_home");
    }
}
}
