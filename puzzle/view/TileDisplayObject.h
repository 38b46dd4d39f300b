#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/IGResources.h"

#include <memory>

namespace game
{
struct IBaseData;
struct TileObjectSubData;

// The look of one tile object: a part for its type and one for its sub-type. It shares the scene
// object with the tile object and is joined to it for good.
class TileDisplayObject : public platform::Behaviour
{
public:
    // ---- Called by the tile object
    virtual void Initialize() {}     // it has a new kind: pick the looks; nothing is drawn yet
    virtual void Clear();            // it goes back to its pool
    virtual void ClearRenderers() {} // returns all pooled pieces
    virtual void ClearTypeRenderers() {}
    virtual void ClearSubTypeRenderers() {}
    // Picks the look of the type anew. What was shown is returned when it is another one.
    virtual void SetTypeRenderers() {}
    virtual void SetSubTypeRenderers() {}

    // ---- Drawing
    void Draw(uint8_t drawType, const DrawData& data = {})
    {
        DrawType(drawType, data);
        DrawSubType(drawType, data);
    }
    virtual void DrawType(uint8_t drawType, const DrawData& data = {}) = 0;
    virtual void DrawSubType(uint8_t drawType, const DrawData& data = {}) = 0;
    virtual void SetSortingOrder(int order) {} // of all its pieces
    // One clip after another.
    virtual void PlayTypeAnimation(const std::vector<std::string_view>& names, bool force = false) = 0;

    // Of the clip that the type's look played last, in seconds.
    virtual float GetTypeCurrentAnimatorLength() const = 0;
    virtual float GetTypeCurrentAnimatorEventLength(std::string_view event) const = 0; // to its event

    // The piece that shows this template; none when it is another class or shows nothing.
    template <class T>
    T* GetRendererComponent(const IGResources& resources, bool inTypeRenderer = true)
    {
        return dynamic_cast<T*>(FindRenderer(resources, inTypeRenderer));
    }

    // What the stage says of this object besides its kind: its group, its pair, its chain.
    std::shared_ptr<IBaseData> ExtraData;
    // The group and the colours of an obstacle; none when it has none.
    TileObjectSubData* SubData() const;
    uint32_t Direction = 0; // EDirection, for obstacles and triggers that point somewhere

    TileObject& GetTileObject() const { return *_tileObject; }

protected:
    virtual IGBaseAnimationObject* FindRenderer(const IGResources& resources, bool inTypeRenderer)
    {
        return nullptr;
    }

private:
    friend class TileObject;
    TileObject* _tileObject = nullptr;
};
}
