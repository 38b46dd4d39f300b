/*
 * Lets an emoji rise above a seat, stay and sink again, as one tween sequence of 1.1 seconds. Show
 * goes through Clear first, so a new emoji begins from below even while another is up.
 */
#include "versus/screens/enroll/PopupBlitzReadyEmoji.h"

#include "account/profile/FamilyHelper.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Ease;
using platform::Tween;

FIELDS(PopupBlitzReadyEmoji, OBJ_Emoji, IMG_Emoji)

namespace
{
constexpr platform::Vec3 BELOW_ITS_EDGE{0, -66, 0};

// Two sets of six animals, with three moods each.
std::string AnyEmoji()
{
    platform::Generator& random = platform::Random::ForLooks();
    // Draws of 0, 2 and 3 give "emoji2_c_1-3".
    return platform::Format("{0}_{1}_1-{2}", random.Range(0, 2) ? "emoji" : "emoji2",
                            std::string(1, static_cast<char>('a' + random.Range(0, 6))), random.Range(1, 4));
}
}

void PopupBlitzReadyEmoji::Show(std::string emojiName)
{
    constexpr float RISE = 0.3f;
    constexpr float STAY = 0.5f;
    Clear();
    const platform::Sprite emoji =
        FamilyHelper::GetMessageSprite(emojiName.empty() ? AnyEmoji() : std::move(emojiName));
    // A name without a picture shows nothing, as Clear has already lowered the emoji.
    if (!emoji)
        return;
    IMG_Emoji->sprite = emoji;
    _showSeq = Tween::Sequence()
                   .Append(Tween::LocalMove(*OBJ_Emoji, {}, RISE).SetEase(Ease::OUT_BACK))
                   .AppendDelay(STAY)
                   .Append(Tween::LocalMove(*OBJ_Emoji, BELOW_ITS_EDGE, RISE).SetEase(Ease::IN_BACK));
}

void PopupBlitzReadyEmoji::Clear()
{
    // Killed first, or the running sequence would go on moving the object.
    _showSeq.Kill();
    OBJ_Emoji->SetPosition(BELOW_ITS_EDGE);
}
}
