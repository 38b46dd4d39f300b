/*
 * Plays the clip for the current number of hearts, with a pop first if it has grown since the last
 * call.
 */
#include "lobby/stage/buying/HeartAnim.h"

#include "lobby/stage/StagePopups.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(HeartAnim, _anim, _idleAnimName, _changeAnimName)

namespace
{
// Places past the end get the last clip: with 6 clips, place 8 gives clip 5. The list must not be
// empty, nor the place negative.
const std::string& Nearest(const std::vector<std::string>& clips, int64_t place)
{
    return clips[std::min<int64_t>(place, std::ssize(clips) - 1)];
}
}

void HeartAnim::SetInit()
{
    // Makes old and new count equal, so that HeartUpdate goes straight to the idle clip.
    prevHeartCnt = StagePopups::Shown(AttrHelper::EAttrType::Heart);
    HeartUpdate();
}

void HeartAnim::HeartUpdate()
{
    const int64_t count = StagePopups::Shown(AttrHelper::EAttrType::Heart);
    // Stores the new count while comparing the old one. The same or fewer hearts need no pop.
    if (std::exchange(prevHeartCnt, count) >= count)
        return _anim->Play(Nearest(_idleAnimName, count), true);
    // This list starts at one heart, so the third heart plays clip 2.
    _anim->Play(Nearest(_changeAnimName, count - 1), false);
    _anim->Queue(Nearest(_idleAnimName, count), true);
}
}
