/*
 * Gives the game one way to read and replace the clipboard's text.
 */
#pragma once

#include "platform/device/Port.h"

#include <string>

namespace platform
{
class Clipboard : public Port<Clipboard>
{
public:
    virtual std::string Text() const = 0;
    virtual void SetText(const std::string& text) = 0;
};
}
