/*
 * Looks up a set of three clips by level and chains them, so that a created or hit crate ends in
 * the idle clip of the level it then has.
 */
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
namespace
{
struct Clips
{
    std::string_view create;
    std::string_view idle;
    std::string_view remove;
};

// The reference stays valid because the table is static.
const Clips& ClipsOf(int level)
{
    static constexpr Clips LEVELS[] = {
        {"OB_obstacle_rocketbox1_create1", "OB_obstacle_rocketbox1_idle1", "OB_obstacle_rocketbox1_remove1"},
        {"OB_obstacle_rocketbox1_create2", "OB_obstacle_rocketbox1_idle2", "OB_obstacle_rocketbox1_remove2"},
        {"OB_obstacle_rocketbox1_create3", "OB_obstacle_rocketbox1_idle3_1",
         "OB_obstacle_rocketbox1_remove3"},
    };
    // Levels 1 and 2 take entries 0 and 1; any other value, even 0, takes entry 2.
    return LEVELS[level == 1 || level == 2 ? level - 1 : 2];
}

// A crate of rockets. It looks the same from three hits upwards.
class ObstacleRocketBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        // On REMOVE this is the level before the hit: 3 plays remove3 and then idle2, while 4
        // plays remove3 and then idle3_1. Level 1 has nothing below it, so no idle clip follows.
        const int level = obstacle.TypeValue();
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation(ClipsOf(level).idle);
        else if (drawType == ETileDrawType::CREATED)
            PlayAnimation({ClipsOf(level).create, ClipsOf(level).idle});
        else if (drawType == ETileDrawType::REMOVE && level == 1)
            PlayAnimation(ClipsOf(level).remove);
        else if (drawType == ETileDrawType::REMOVE)
            PlayAnimation({ClipsOf(level).remove, ClipsOf(level - 1).idle});
    }
};
}

FIELDS(ObstacleRocketBoxTypeAnimation)
}
