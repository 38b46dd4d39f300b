#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/Object.h"

#include <functional>
#include <string>
#include <string_view>

namespace platform
{
class Label;
class Picture;
class ScrollView;
class TextField;
class Toggle;
}

// The parts of a screen that is made without a template.
namespace Morvelant::TestWidgets
{
enum class EScrollType
{
    VERTICAL,
    HORIZONTAL,
};

platform::Object& CreateCanvas();
// A strip as wide as the canvas. What is added to its content stands in a row or in a column.
platform::ScrollView& CreateScrollRect(platform::Object& parent, EScrollType type);
// A box of that colour which fills its parent, but for the margins.
platform::Picture& CreateBox(platform::Object& parent, std::string name, const platform::Color& color,
                             const platform::Border& margins = {});
platform::Label& CreateText(platform::Object& parent, std::string name, const std::string& text,
                            std::string_view style, const platform::Border& margins = {});

platform::Toggle& CreateTab(platform::Object& content, const std::string& id);
platform::TextField& CreateInput(platform::Object& content, const std::string& id, const std::string& text,
                                 const std::string& placeholder);
void CreateButton(platform::Object& content, const std::string& id, std::function<void()> clicked);
}
