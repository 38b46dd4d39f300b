#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class Animator;
class Label;
class Picture;
}

namespace game
{
// A speech bubble, which is as large as its line. There is a template for each side of the stage.
class CutsceneDialogue final : public QELBehaviour
{
public:
    static constexpr float FOCUSED_SCALE = 0.95f;

    void SetDialogue(int talkerId, const std::string& text);
    // Where the tail points: to the talker in that slot, or to the side for who isn't on the stage.
    void PointAt(int slot);
    static float GetTailPositionXByPosition(int slot);

    float PreferredHeight() const;     // The height of its body.
    void MakeRoomFor(float newerLine); // Goes up by the height of a newer line.
    void RemoveDialogueAnim();

private:
    platform::Ref<platform::Object> IMG_Tail;
    platform::Ref<platform::Picture> IMG_Name; // The name's tag, in its colour.
    platform::Ref<platform::Label> TXT_Name;
    platform::Ref<platform::Label> TXT_Content;
    platform::Ref<platform::Animator> ANIM_Dialogue;
};
}
