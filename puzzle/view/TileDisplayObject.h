#pragma once

#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/IGResources.h"

#include <memory>

namespace game
{
struct IBaseData;
struct TileObjectSubData;

// How one tile object is seen. It draws nothing itself: at the first need it borrows a look for the
// object's type and one for its sub-type from their pools, and hands every request on to them. Where a
// kind has no look, nothing shows and all times are 0.
//
//     block.Look().Draw(ETileDrawType::REMOVE);
//     co_await Seconds(block.Look().TypeTimes().trigger);
class TileDisplayObject : public platform::Behaviour
{
public:
    using Clips = std::initializer_list<std::string_view>;

    // ---- Called by the tile object
    void Initialize(); // Called for a new piece. Nothing is drawn yet.
    void Clear();      // Called when it goes back to its pool.
    // Its kind has changed. The look goes back to its pool if the new kind has another.
    void SetTypeRenderers();
    void SetSubTypeRenderers();

    // ---- Giving looks back
    void ClearRenderers();
    void ClearTypeRenderers() { GiveBack(_type.resources); }
    void ClearSubTypeRenderers() { GiveBack(_subType.resources); }

    // ---- Drawing, by ETileDrawType
    void Draw(uint8_t drawType, const DrawData& data = {});
    virtual void DrawType(uint8_t drawType, const DrawData& data = {}) { Draw(_type, drawType, data); }
    void DrawSubType(uint8_t drawType, const DrawData& data = {}) { Draw(_subType, drawType, data); }
    void SetAlpha(float alpha) { Draw(ETileDrawType::ALPHA, {alpha}); }
    void SetLayer(std::string_view layerName);
    // The type's look follows that object from now on.
    void SetCopyTransformTarget(platform::Object* target);

    // ---- Clips by name, one after another
    void PlayTypeAnimation(Clips names);
    void PlayTypeAnimation(std::string_view name) { PlayTypeAnimation({name}); }
    void PlayTypeAnimation(std::string_view name, std::function<void()> onComplete,
                           std::function<void(int)> onTrigger);
    void PlaySubTypeAnimation(Clips names);
    void PlaySubTypeAnimation(std::string_view name) { PlaySubTypeAnimation({name}); }

    // ---- Times of the clip that was played last, in seconds. Asking borrows no look
    ClipTimes TypeTimes() const { return TimesOf(_type); }
    ClipTimes SubTypeTimes() const { return TimesOf(_subType); }
    float GetTypeCurrentAnimatorLength() const { return TypeTimes().length; }
    float GetTypeCurrentSpineLength() const;
    // The clip that shows now.
    std::string_view GetTypeAnimatorClipName() const { return ClipNameOf(_type); }

    // The look of that entry, borrowed now if need be; none when it has no pool or another class.
    template <class T = IGBaseAnimationObject>
    T* GetRendererComponent(const IGResources& resources, bool inTypeRenderer = true)
    {
        return dynamic_cast<T*>(Borrow(resources, inTypeRenderer ? TypeRoot() : SubTypeRoot()));
    }
    platform::Object& TypeRoot() const { return *_type.root; }
    platform::Object& SubTypeRoot() const { return *_subType.root; }
    TileObject& GetTileObject() const { return *_tileObject; }

    // What the stage says of an obstacle or trigger besides its kind: its group, its pair, its chain.
    std::shared_ptr<IBaseData> ExtraData;
    // The group and the colours of an obstacle; none when it has none.
    TileObjectSubData* SubData() const;
    uint32_t Direction = 0; // An EDirection, for obstacles and triggers that point somewhere.

    void OnCreated() override;

    // ---- Given by the interface, not used by the game
    void SetSortingOrder(int order);
    float GetSubTypeCurrentAnimatorLength() const { return SubTypeTimes().length; }
    float GetTypeCurrentAnimatorEventLength(std::string_view eventName) const;
    float GetSubTypeCurrentAnimatorEventLength(std::string_view eventName) const;
    std::string_view GetSubTypeAnimatorClipName() const { return ClipNameOf(_subType); }
    int RendererCount() const { return static_cast<int>(_rendererComponents.size()); }
    const IGResources& TypeResources() const { return _type.resources; }
    const IGResources& SubTypeResources() const { return _subType.resources; }

private:
    friend class TileObject;

    // The type or the sub-type.
    struct Half
    {
        platform::Object* root = nullptr;
        IGResources resources;
    };
    struct Borrowed
    {
        IGResources resources;
        IGBaseAnimationObject* look;
    };

    void Draw(const Half& half, uint8_t drawType, const DrawData& data);
    void Change(Half& half, const IGResources& resources);
    ClipTimes TimesOf(const Half& half) const;
    std::string_view ClipNameOf(const Half& half) const;
    IGBaseAnimationObject* Show(const Half& half);
    IGBaseAnimationObject* Held(const IGResources& resources) const;
    IGBaseAnimationObject* Borrow(const IGResources& resources, platform::Object& root);
    void GiveBack(const IGResources& resources);
    platform::Routine Co_CopyTransform(platform::Ref<platform::Object> target);

    TileObject* _tileObject = nullptr;
    Half _type;
    Half _subType;
    std::vector<Borrowed> _rendererComponents;
    platform::RoutineHandle _copyTransformToType;
};
}
