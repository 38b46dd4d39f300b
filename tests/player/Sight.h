#pragma once

#include "platform/draw/Rect.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class Label;
class Object;
}

// What a person sees on the screen now, whether or not it is drawn. Places are pixels, y up.
namespace player::Sight
{
// It is active, not faded out, and its middle lies on the screen and inside of its masks.
bool IsShown(const platform::Object& object);
platform::Rect AreaOf(const platform::Object& object);

// All that is shown and goes by this name or reads these words, the uppermost popup's first. A name may
// follow those of objects above it: "PopupShop/BTN_Close".
std::vector<platform::Object*> Find(std::string_view nameOrWords);
// Where a finger would reach it or the control that it lies on; none if that is covered or takes no input.
std::optional<platform::Vec2> Reach(const platform::Object& object);
// All controls that a finger would reach.
std::vector<platform::Object*> Controls();
// All that are ready for one, wherever they lie: beside the screen, too, or below a popup.
std::vector<platform::Object*> ReadyControls();

std::vector<platform::Label*> Labels();
std::string WordsOf(const platform::Label& label);   // without tags
std::string WordsIn(const platform::Object& object); // of all its labels, with spaces between them

// The class of the uppermost popup; empty if there is none.
std::string TopPopup();
std::string PathOf(const platform::Object& object);
// Scene, popup, controls and texts, for whoever has to understand a failure.
std::string Describe();
void SavePicture(const std::string& file); // needs a window
}
