#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// A page of PopupImageGuide: a picture, its title and what it means.
class GuideImageItem final : public QelUI
{
public:
    void SetUI(int number); // from 1

private:
    platform::Ref<platform::Picture> IMG_Guide;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Label> TXT_Gudie;
};
}
