#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Asks before a stage is left. It answers "exit".
class PopupStageQuit final : public QelPopup
{
};
}
