#pragma once

#include "platform/device/Port.h"

#include <string>

namespace game
{
// The title screen, whose intro plays while the bundles come, and repeats how far they are.
class TitlePort : public platform::Port<TitlePort>
{
public:
    virtual void ShowIntroWithDownload() {}
    virtual void ShowDownloadProgress(float ratio, const std::string& text) {}
    virtual void HideDownloadPanel() {}
};
}
