#pragma once

#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/kinds/ETileObjectState.h"
#include "puzzle/view/IGBaseObject.h"

namespace game
{
class TileDisplayObject;

// One piece on the board: its kind, what it can do, what it is at, and where it stands in the scene.
// The classes for each layer are in TileObjects.h.
class TileObject : public IGBaseObject
{
public:
    static constexpr uint8_t NONE_TYPE = 0;
    static constexpr uint8_t NONE_TYPE_VALUE = 0;
    static constexpr uint8_t DEFAULT_TYPE_VALUE = 1;

    uint8_t Type() const { return _type; } // Its meaning depends on the layer.
    uint8_t TypeValue() const { return _typeValue; }
    uint8_t SubType() const { return _subType; }
    uint8_t SubTypeValue() const { return _subTypeValue; }
    uint8_t Attribute() const { return _attribute; } // The layer.
    int Index() const { return _index; }             // The cell.
    BitFlags MainComponent() const { return _mainComponent; }
    BitFlags SubComponent() const { return _subComponent; }
    BitFlags State() const { return _state; }
    TileDisplayObject& Look() const { return *_look; }

    int ExtraId = -1;       // The other cell of a warp, or the head of a chain.
    int FrameCount = 0;     // The frame in which it last came to rest.
    int SwapFrameCount = 0; // The same, or -1 after a swap.

    virtual void Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType = 0,
                            uint8_t subTypeValue = 0);
    void Clear() override;

    // Draw type NONE changes the kind without drawing it.
    virtual void ChangeTypeTo(uint8_t type, uint8_t typeValue, uint8_t drawType);
    virtual void ChangeSubTypeTo(uint8_t subType, uint8_t subTypeValue, uint8_t drawType);
    virtual void ChangeStateTo(uint64_t state) { _state = state; }
    virtual void RemoveStateTo(uint64_t bits) { _state.Remove(bits); }
    void SetCurrentIndex(int index) { _index = index; }
    void ChangeTypeComponents(uint64_t components) { _mainComponent = components; }

    // Its place within the board's object.
    const platform::Vec3& Position() const { return GetObject().Position(); }
    void SetPosition(const platform::Vec3& position) { GetObject().SetPosition(position); }
    void SetDepth(float z);

    // Joins the look that shares its scene object.
    void OnCreated() override;

    // ---- Given by the interface, not used by the game
    void ChangeSubTypeComponents(uint64_t components) { _subComponent = components; }

protected:
    explicit TileObject(int layer) : _attribute(static_cast<uint8_t>(layer)) {}

    BitFlags _state;

private:
    uint8_t _type = NONE_TYPE;
    uint8_t _typeValue = NONE_TYPE_VALUE;
    uint8_t _subType = NONE_TYPE;
    uint8_t _subTypeValue = NONE_TYPE_VALUE;
    uint8_t _attribute;
    int _index = -1;
    BitFlags _mainComponent;
    BitFlags _subComponent;
    TileDisplayObject* _look = nullptr;
};
}
