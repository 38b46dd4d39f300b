#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// An effect's hold on one pooled piece. It reads as none when the entry has no pool, and from the moment
// that the piece is back in it. All calls may be made on none: nothing shows, and times are 0.
//
//     const EffectPiece burst = DequeueAt(IGResources::FX_BLOCK_TYPE_CAN, cell);
//     co_await Seconds(burst.Play(clip).length);
//     Enqueue(burst);
class EffectPiece
{
public:
    EffectPiece() = default;
    explicit EffectPiece(IGBaseAnimationObject* piece) : _piece(piece), _lending(piece ? piece->Lending() : 0)
    {
    }

    IGBaseAnimationObject* Get() const;
    explicit operator bool() const { return Get() != nullptr; }
    platform::Object* GetObject() const;
    template <class T>
    T* GetComponent() const
    {
        return *this ? GetObject()->Get<T>() : nullptr;
    }

    ClipTimes Play(std::string_view clip) const;
    void Play(std::initializer_list<std::string_view> clips) const; // Plays one after another.
    float PlaySpine(std::string_view clip) const;                   // Gives the clip's length.

    platform::Vec3 Position() const;
    void SetPosition(const platform::Vec3& position) const;
    void SetScale(platform::Vec2 scale) const;
    void SetRotation(float degrees) const;
    void SetLayer(std::string_view layerName) const;
    void SetSprite(std::string_view rendererName, std::string_view spriteName) const;

private:
    platform::Ref<IGBaseAnimationObject> _piece;
    uint32_t _lending = 0;
};
}
