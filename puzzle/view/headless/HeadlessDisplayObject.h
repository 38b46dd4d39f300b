#pragma once

#include "puzzle/view/TileDisplayObject.h"

#include <string>

namespace game
{
// The look of a game without a picture: it shows nothing and remembers the last that it was asked for.
// Like other looks it puts its object at rest once a change of its state has been shown.
class HeadlessDisplayObject final : public TileDisplayObject
{
public:
    static inline bool isInUse = false; // in place of the templates
    static IGBaseObject* Make(const IGResources& resources, platform::Object& parent);

    uint8_t TypeDrawn = 0;
    uint8_t SubTypeDrawn = 0;
    DrawData DrawnWith;     // the last data that was not empty
    std::string PlayedClip; // the last of the last row of clips

    void Clear() override;
    void DrawType(uint8_t drawType, const DrawData& data) override;
    void DrawSubType(uint8_t drawType, const DrawData&) override { SubTypeDrawn = drawType; }
    void PlayTypeAnimation(Clips names) override;

private:
    platform::Routine Co_Settle();
};
}
