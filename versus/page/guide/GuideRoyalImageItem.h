#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "puzzle/ports/TutorialPort.h"

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
// A page of PopupRoyalGuide: a picture, what it means, and a way to try it against bots.
class GuideRoyalImageItem final : public QelUI
{
public:
    void SetUI(int number); // Numbers begin at 1.
    void OnCreated() override;

private:
    void ShowPicture(int number);
    void OfferReplay(int number);
    void Replay() const;

    platform::Ref<platform::Object> IMG_Mask;
    platform::Ref<platform::Object> IMG_GuideLine; // The picture's frame.
    platform::Ref<platform::Picture> IMG_Guide;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Object> IMG_PointBG; // Sets off the last page's words.
    platform::Ref<platform::Label> TXT_Gudie;
    platform::Ref<platform::Button> BTN_Go;
    platform::Ref<platform::Object> OBJ_InfoUI; // The names of what a match shows.

    int tutoID = TutorialPort::VERSUS_LESSON;
    int botCnt = 10;
};
}
