#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/Color.h"
#include "server/statics/story/EpisodeCutscene.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// One of the seven friends on the stage of a scene. Who doesn't speak is smaller and darker.
class CutsceneCharacter final : public QELBehaviour
{
public:
    using EFace = ServerStatics::EpisodeCutscene::EFace;
    // Who can take a turn in a scene. The last two aren't seen: their turns are steps of their own.
    enum ECharacter
    {
        None,
        FOX,
        CHICK,
        WHALE,
        RABBIT,
        CRAB,
        FROG,
        OCTOPUS,
        PopupUserProfile, // Asks for the player's name.
        PopupReward,      // Hands over what the story has brought him.
    };
    static constexpr float VERTICAL_INIT_POS = -320; // Out of sight, below the stage.
    static constexpr float FOCUS_SCALE = 0.85f;
    static constexpr float UNFOCUSED_SCALE = 0.65f;

    // ---- What is known of each, also for those who are none of the seven
    static std::string_view GetAnimSkinName(int id);  // "default" for the others
    static std::string GetNameByCharacterId(int id);  // "???" for the others
    static platform::Color GetCharacterColor(int id); // The colour of his name.
    static std::string_view GetVoice(int id);         // The end of his sounds' names; empty for who has none.

    // ---- Places
    static constexpr bool IsOnRight(int slot) { return slot > 1; }
    static platform::Vec3 CalculateCharacterPosition(int id, int slot, bool isOut);

    // Puts him below the slot, which also decides for good where he looks.
    void InitCharacter(int id, int slot);
    void SetFocused(bool isFocused); // Who speaks is focused.
    void UpdateFace(EFace face);     // A spoken face returns to `idle`.
    // Neighbours stand closer than they are wide, so a listener leans away from his.
    void LeanBy(float x);

    void OnCreated() override;

    // ---- Given by the interface, not used by the game
    EFace Face() const { return _face; }
    bool IsFocused() const { return _isFocused; }

private:
    void OnFaceEnd(std::string_view clip);
    void ShowFace();
    void ShowFocus();

    platform::Ref<platform::Skeleton> ANIM_Face;
    int _id = None;
    EFace _face = EFace::idle;
    bool _isFocused = false;
    float _directionOffset = 1; // -1: mirrored
};
}
