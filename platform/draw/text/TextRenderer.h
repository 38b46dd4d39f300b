#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/text/TextBlock.h"

namespace platform
{
// A text around its object, such as a score that rises from the board.
class TextRenderer final : public Renderer
{
public:
    explicit TextRenderer(std::string content = {}, const TextStyle& style = {})
        : text(std::move(content), style)
    {
        SetOrder(0);
    }

    TextBlock text;

    void Draw(Painter& painter) override;
    const TextBlock* Lettering() const override { return &text; }
};
}
