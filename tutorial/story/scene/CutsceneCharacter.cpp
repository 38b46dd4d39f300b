/*
 * Keeps the skin, name, colour and voice of the seven friends, and animates one of them on the
 * stage. The lookups are static and have defaults for other ids. InitCharacter comes first, as it
 * sets the side, the skin and the starting place; then SetFocused changes size and brightness, and
 * UpdateFace picks the clip. When a passing clip ends, OnFaceEnd goes on to the resting face.
 */
#include "tutorial/story/scene/CutsceneCharacter.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Color;

FIELDS(CutsceneCharacter, ANIM_Face)

namespace
{
struct Friend
{
    std::string_view skin;
    std::string_view name;
    Color color;
    std::string_view voice;
};

// The friends in the order of their ids, which begin with 1.
constexpr Friend FRIENDS[]{
    {"Fenn", "STAR_COLLECTOR_PROFILE_OFF_NAME_6", {1, 0.4f, 0.53f}, "f"},
    {"Pip", "STAR_COLLECTOR_PROFILE_OFF_NAME_5", {1, 0.73f, 0}, ""},
    {"Bloo", "STAR_COLLECTOR_PROFILE_OFF_NAME_2", {0.18f, 0.63f, 1}, "m"},
    {"Clover", "STAR_COLLECTOR_PROFILE_OFF_NAME_3", {0.86f, 0.18f, 0.5f}, "m"},
    {"Snip", "STAR_COLLECTOR_PROFILE_OFF_NAME_4", {0.78f, 0.42f, 0.05f}, "m"},
    {"Hopps", "STAR_COLLECTOR_PROFILE_OFF_NAME_1", {0.38f, 0.74f, 0.01f}, "f"},
    {"Inky", "STAR_COLLECTOR_PROFILE_OFF_NAME_7", {0.4f, 0.13f, 0.89f}, "f"},
};

const Friend* FriendOf(int id)
{
    // Ids 1 to 7 match entries 0 to 6. `None` and the two popup ids, 8 and 9, give null, for which
    // each lookup has its default.
    return id >= 1 && id <= std::ssize(FRIENDS) ? &FRIENDS[id - 1] : nullptr;
}
}

// ---- What is known of each

std::string_view CutsceneCharacter::GetAnimSkinName(int id)
{
    const Friend* who = FriendOf(id);
    return who ? who->skin : "default";
}

std::string CutsceneCharacter::GetNameByCharacterId(int id)
{
    const Friend* who = FriendOf(id);
    return who ? ProjectExtensions::Locale(who->name) : "???";
}

Color CutsceneCharacter::GetCharacterColor(int id)
{
    const Friend* who = FriendOf(id);
    return who ? who->color : Color{0, 0, 0};
}

std::string_view CutsceneCharacter::GetVoice(int id)
{
    const Friend* who = FriendOf(id);
    return who ? who->voice : "";
}

platform::Vec3 CutsceneCharacter::CalculateCharacterPosition(int id, int slot, bool isOut)
{
    constexpr float SLOTS[]{-253, -127, 127, 253};
    constexpr float CHICK_STANDS_AT = -43;
    if (slot < 0 || slot >= std::ssize(SLOTS))
        return {};
    const float standing = id == CHICK ? CHICK_STANDS_AT : 0;
    // Below the stage all are at the same height, the CHICK too; only when standing is it 43 lower
    // than the others.
    return {SLOTS[slot], isOut ? VERTICAL_INIT_POS : standing, 0};
}

// ---- On the stage

void CutsceneCharacter::OnCreated()
{
    ANIM_Face->Ends().Subscribe(*this, [this](const platform::SkeletonEnd& end) { OnFaceEnd(end.clip); });
}

void CutsceneCharacter::InitCharacter(int id, int slot)
{
    _id = id;
    _directionOffset = IsOnRight(slot) ? -1.f : 1.f;
    GetObject().SetPosition(CalculateCharacterPosition(id, slot, true));
    ANIM_Face->SetSkin(GetAnimSkinName(id));
    UpdateFace(EFace::Dimmed);
    ShowFocus();
}

void CutsceneCharacter::SetFocused(bool isFocused)
{
    if (std::exchange(_isFocused, isFocused) == isFocused)
        return;
    UpdateFace(isFocused ? EFace::Dimmed_off : EFace::Dimmed_on);
    ShowFocus();
}

void CutsceneCharacter::ShowFocus()
{
    const float scale = _isFocused ? FOCUS_SCALE : UNFOCUSED_SCALE;
    GetObject().SetScale({scale * _directionOffset, scale});
}

void CutsceneCharacter::LeanBy(float x)
{
    constexpr float SECONDS = 0.3f;
    // The face moves inside an object that is scaled and perhaps mirrored, so the way is divided
    // by that scale: 14 to the right for a mirrored listener is 14 / -0.65, about -21.5. The scale
    // must be set before.
    const float inOwnSize = x / GetObject().Scale().x;
    platform::Tween::LocalMove(ANIM_Face->GetObject(), {inOwnSize, 0}, SECONDS)
        .SetEase(platform::Ease::OUT_QUAD);
}

// ---- Faces

void CutsceneCharacter::UpdateFace(EFace face)
{
    const bool isDimmed = _face == EFace::Dimmed;
    // Dimming who is dark already, or lighting up who isn't dark, would play a change that can't
    // be seen to start from his present face.
    if (face == _face || (face == EFace::Dimmed_on && isDimmed) || (face == EFace::Dimmed_off && !isDimmed))
        return;
    _face = face;
    ShowFace();
}

void CutsceneCharacter::ShowFace()
{
    ANIM_Face->Play(platform::EnumName(_face), _face == EFace::idle);
}

void CutsceneCharacter::OnFaceEnd(std::string_view clip)
{
    // These two are the resting faces, so nothing follows them. `Dimmed_on` ends in `Dimmed`, and
    // all others, `Dimmed_off` among them, in `idle`.
    if (clip == platform::EnumName(EFace::idle) || clip == platform::EnumName(EFace::Dimmed))
        return;
    UpdateFace(clip == platform::EnumName(EFace::Dimmed_on) ? EFace::Dimmed : EFace::idle);
}
}
