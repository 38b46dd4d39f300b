#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

#include <string>

namespace game
{
// What the looks of the five special blocks share. Their clips are named from a stem: "{stem}_idle",
// "_idle_hide", "_create", "_remove" and "_hint".
class BlockSpecialTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;

protected:
    struct Kind
    {
        std::string_view stem;
        std::string_view creationSound;
        bool isLifted = true; // Lies over its neighbours while it is created.
        bool hidesInWarp = true;
    };

    explicit BlockSpecialTypeAnimation(const Kind& kind) : _kind(kind) {}

    std::string Clip(std::string_view ending) const;
    virtual std::string RemoveClip(const DrawData& data) const { return Clip("_remove"); }
    // For kinds that grow into a combination when REMOVE comes with true.
    std::string CombineOrRemoveClip(const DrawData& data) const;

private:
    void Create();
    void Unhide();

    Kind _kind;
};
}
