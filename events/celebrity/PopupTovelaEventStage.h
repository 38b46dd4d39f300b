#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// A celebrity's stages. It has no template: the event never runs.
class PopupTovelaEventStage final : public QelPopup
{
};
}
