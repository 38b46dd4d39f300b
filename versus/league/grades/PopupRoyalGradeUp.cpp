/*
 * Celebrates a new grade once the loading screen is gone. PrevOpen connects the OK button and
 * starts CO_Show, which prepares the badge, reveals it, sets the text and plays the sound.
 */
#include "versus/league/grades/PopupRoyalGradeUp.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/controls/CommonButton.h"
#include "platform/data/Format.h"
#include "platform/draw/PreloadPictures.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "puzzle/ports/LobbyPort.h"
#include "versus/league/grades/RoyalGradeElement.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupRoyalGradeUp, TXT_Grade, BTN_OK, OBJ_Grade)
TEMPLATE(PopupRoyalGradeUp, "Prefab/Popup/PopupRoyalGradeUp/PopupRoyalGradeUp")

void PopupRoyalGradeUp::PrevOpen()
{
    QelPopup::PrevOpen();
    BTN_OK->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnClickClose(); });
    StartRoutine(CO_Show());
}

platform::Routine PopupRoyalGradeUp::CO_Show()
{
    // Looks again each frame, so that the badge doesn't make its entrance behind the loading
    // screen.
    while (LobbyPort::Current().IsLoadingScreenActive())
        co_await platform::NextFrame();
    const int grade = QelExtensionMethod::ToInt(GetParam<std::string>(KEY_GRADE));
    // The grade must be set before the badge is activated, since the badge builds itself from it
    // as it appears.
    OBJ_Grade->SetGrade(grade);
    co_await platform::PreloadPictures(OBJ_Grade->GetObject());
    OBJ_Grade->GetObject().SetActive(true);
    constexpr int FIRST_CROWN = 997;
    // Grades from 997 on have a text each, such as ROYAL_GRADE_REACHED_997; lower ones share one
    // text that takes the number.
    TXT_Grade->text = grade < FIRST_CROWN ? Locale("ROYAL_GRADE_REACHED", grade)
                                          : Locale(platform::Format("ROYAL_GRADE_REACHED_{0}", grade));
    SoundManager::Instance().Play("sfx_rank_up");
}

void PopupRoyalGradeUp::OnClickClose()
{
    // Set before closing, so that the answer is there for whoever reads it once the popup has
    // closed.
    SetParam(KEY_CONFIRMED, true);
    Close();
}
}
