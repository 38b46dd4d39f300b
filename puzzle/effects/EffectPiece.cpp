/*
 * Passes calls on to a pooled animation object for as long as the loan that this handle was made
 * for lasts. The other methods all ask Get first, directly or through the bool conversion, and on
 * none they do nothing or give back an empty value.
 */
#include "puzzle/effects/EffectPiece.h"

namespace game
{
IGBaseAnimationObject* EffectPiece::Get() const
{
    // A live pointer isn't enough, because the pool may have lent the same object out again: a
    // handle that noted lending 4 reads as none once the piece says 5.
    return _piece && _piece->Lending() == _lending ? _piece.Get() : nullptr;
}

platform::Object* EffectPiece::GetObject() const
{
    return *this ? &_piece->GetObject() : nullptr;
}

ClipTimes EffectPiece::Play(std::string_view clip) const
{
    if (!*this)
        return {};
    _piece->PlayAnimation(clip);
    // Read after the clip was started, so that the times belong to it.
    return _piece->CurrentTimes();
}

void EffectPiece::Play(std::initializer_list<std::string_view> clips) const
{
    if (*this)
        _piece->PlayAnimation(clips);
}

float EffectPiece::PlaySpine(std::string_view clip) const
{
    if (!*this)
        return 0;
    _piece->PlaySpineAnimation(clip);
    return _piece->GetCurrentSpineLength();
}

platform::Vec3 EffectPiece::Position() const
{
    return *this ? GetObject()->Position() : platform::Vec3();
}

void EffectPiece::SetPosition(const platform::Vec3& position) const
{
    if (*this)
        GetObject()->SetPosition(position);
}

void EffectPiece::SetScale(platform::Vec2 scale) const
{
    if (*this)
        GetObject()->SetScale(scale);
}

void EffectPiece::SetRotation(float degrees) const
{
    if (*this)
        GetObject()->SetRotation(degrees);
}

void EffectPiece::SetLayer(std::string_view layerName) const
{
    if (*this)
        _piece->SetLayer(layerName);
}

void EffectPiece::SetSprite(std::string_view rendererName, std::string_view spriteName) const
{
    if (*this)
        _piece->SetRendererSprite(rendererName, spriteName);
}
}
