#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// "Time over", or the title of a lesson. It closes itself.
//     "Text": what stands below. "Traning": the lesson's title.
class PopupIGBlitzPause final : public QelPopup
{
};
}
