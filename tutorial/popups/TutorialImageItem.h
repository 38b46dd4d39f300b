#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Routine.h"

#include <string>

namespace platform
{
class Button;
class Label;
class Picture;
class VideoPlayer;
}

namespace game
{
// A page of PopupTutoVideo: a film of the game, and what it shows. The number at the start of the film's name
// tells what is laid out around it: 1 a match, 2 to 6 a special block, 7 two blocks swapped, from 8 on an
// item.
class TutorialImageItem final : public QelUI
{
public:
    void SetUI(std::string_view film); // Such as "02_SPECIAL22".
    // The film plays from its start, as soon as it is loaded. One that can't be seen is neither loaded nor
    // played.
    void SetPlaying(bool isPlaying);
    void OnButtonEvent(platform::Button& inButton) override; // Shows another pair of swapped blocks.

private:
    void SetTexts();
    void SetPictures();
    platform::Routine Co_PlayVideoWhenReady();

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Desc_1;
    platform::Ref<platform::Label> TXT_Desc_2;
    platform::Ref<platform::Label> TXT_ITEM;
    platform::Ref<platform::Label> TXT_SWAP;
    platform::Ref<platform::Label> TXT_3Match;
    platform::Ref<platform::Picture> _rawImage; // The film's screen, with the video player on its object.
    platform::Ref<platform::VideoPlayer> _videoPlayer;
    platform::Ref<platform::Object> OBJ_Desc1;
    platform::Ref<platform::Object> OBJ_Desc2;
    std::vector<platform::Ref<platform::Object>> OBJ_Blocks; // One for each of the films 1 to 6.
    platform::Ref<platform::Picture> IMG_SpecialBlock;
    std::vector<platform::Sprite> SPR_SpecialBlocks; // One for each of the films 2 to 6.
    platform::Ref<platform::Object> OBJ_Item;
    std::vector<platform::Ref<platform::Object>> OBJ_Items; // One for each of the films from 8 on.
    platform::Ref<platform::Object> OBJ_Swap;               // Has a button BTN_1, BTN_2, ... for each pair.
    platform::Ref<platform::Button> BTN_Selected;

    std::string _film;
    int _videoNumber = 0;
    platform::RoutineHandle _start;
};
}
