#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/Color.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class PopupTovelaEventStage;
class TovelaPlayer;

// One of the celebrity's stages: its reward, and the film that whoever has got there may watch.
class TovelaEventStageItem final : public QelUI
{
public:
    enum class EState
    {
        NotDue = -1,
        Claimed,
        Next, // Can be claimed as soon as the stage is reached.
    };
    struct Grade
    {
        int stage;
        std::string items = "1:0:0";
        EState state = EState::NotDue;
    };

    void SetUI(PopupTovelaEventStage& owner, int number, const Grade& grade); // Numbers begin with 1.
    void OnButtonEvent(platform::Button& button) override;

private:
    enum class ELook
    {
        Reached,
        Claimable,
        Locked,
    };

    void SetLook(ELook look);
    void ShowGift();
    void OnClickReward();
    void OnShow();
    platform::Routine Co_ShowFilm();

    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Object> IMG_Light;
    platform::Ref<platform::Picture> IMG_Lock;
    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Object> IMG_Rewarded;
    platform::Ref<platform::Picture> IMG_Arrow; // Points to the next stage.
    platform::Ref<platform::Label> TXT_Stage;
    platform::Ref<platform::Label> TXT_IconDesc;
    platform::Ref<platform::Button> BTN_Show;
    platform::Ref<platform::Button> BTN_Reward;
    platform::Ref<platform::Object> OBJ_Item;   // The second stage's gift: what is brought into a stage.
    platform::Ref<platform::Object> OBJ_IGItem; // The third stage's gift: what is used during one.
    platform::Ref<platform::Label> TXT_Cnt;
    platform::Ref<platform::Label> TXT_Heart;
    platform::Ref<platform::Label> TXT_Btn;

    // ---- What changes with its state. Lists of two have the entry of the named state last.
    std::vector<platform::Sprite> SPR_BG;     // claimable
    std::vector<platform::Sprite> SPR_Lock;   // by ELook
    std::vector<platform::Sprite> SPR_Arrow;  // claimable
    std::vector<platform::Sprite> SPR_Icon;   // locked
    std::vector<platform::Sprite> SPR_Btn;    // locked
    std::vector<platform::Color> Color_Stage; // claimable
    std::vector<platform::Color> Color_Btn;   // locked

    platform::Ref<PopupTovelaEventStage> popup;
    platform::Ref<TovelaPlayer> tovelaPlayer;
    int _number = 0;
    Grade _grade{};
};
}
