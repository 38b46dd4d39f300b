#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Popups of the league that the versus page opens. They have no templates yet: look whether
// PopupManager::Has one before offering it.
class PopupRoyalGuide final : public QelPopup
{
};
class PopupRoyalGradeGuide final : public QelPopup
{
};
// "Grade": the league grade that was reached.
class PopupRoyalGradeUp final : public QelPopup
{
};
}
