/*
 * Fills a speech bubble, hangs it so that its tail reaches the talker, and moves it up when a
 * newer line comes. SetDialogue goes before PointAt, which needs the width that the text gives the
 * bubble.
 */
#include "tutorial/story/scene/CutsceneDialogue.h"

#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tutorial/story/scene/CutsceneCharacter.h"

namespace game
{
using platform::UiRect;

FIELDS(CutsceneDialogue, IMG_Tail, IMG_Name, TXT_Name, TXT_Content, ANIM_Dialogue)

void CutsceneDialogue::SetDialogue(int talkerId, const std::string& text)
{
    const platform::Color color = CutsceneCharacter::GetCharacterColor(talkerId);
    IMG_Name->SetColor(color);
    platform::TextStyle style = TXT_Name->style;
    // The outline is the name's colour at 110/255 of its strength, a darker shade of the same.
    style.outline = color * platform::Color::Of255(110, 110, 110);
    TXT_Name->style = style;
    TXT_Name->text = CutsceneCharacter::GetNameByCharacterId(talkerId);
    TXT_Content->text = text;
    GetObject().SetScale(FOCUSED_SCALE);
}

float CutsceneDialogue::GetTailPositionXByPosition(int slot)
{
    constexpr float TAILS[]{150, 245, -260, -135}; // Counted from the edge at which the bubble hangs.
    return slot >= 0 && slot < std::ssize(TAILS) ? TAILS[slot] : TAILS[0];
}

// A bubble too short to reach him moves there.
void CutsceneDialogue::PointAt(int slot)
{
    constexpr float BESIDE_TAIL = 70;
    const float tailX = GetTailPositionXByPosition(slot);
    UiRect& bubble = UiRect::On(GetObject());
    // The tail needs 70 beyond its tip. For slot 1 that is 245 + 70 = 315, so a bubble 280 wide
    // lacks 35: it moves by 35 * 0.95 = 33.25 in its parent's measure, and the tail goes to 210
    // inside it, which leaves the tip where it was.
    const float missing = std::max(0.f, std::abs(tailX) + BESIDE_TAIL - bubble.Width());
    const float shift = std::copysign(missing, tailX);
    bubble.SetAnchoredPosition({shift * FOCUSED_SCALE, 0});
    UiRect& tail = UiRect::On(*IMG_Tail);
    tail.SetAnchoredPosition({tailX - shift, tail.AnchoredPosition().y});
}

float CutsceneDialogue::PreferredHeight() const
{
    return UiRect::On(GetObject()).Height();
}

void CutsceneDialogue::MakeRoomFor(float newerLine)
{
    constexpr float SECONDS = 0.25f;
    ANIM_Dialogue->SetTrigger("move");
    // Only the newest line points at its talker.
    IMG_Tail->SetActive(false);
    platform::Vec3 place = GetObject().Position();
    place.y += newerLine;
    platform::Tween::LocalMove(GetObject(), place, SECONDS).SetEase(platform::Ease::LINEAR);
}

void CutsceneDialogue::RemoveDialogueAnim()
{
    ANIM_Dialogue->SetTrigger("remove");
}
}
