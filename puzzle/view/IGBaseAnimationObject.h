#pragma once

#include "puzzle/view/ClipTimes.h"
#include "puzzle/view/DrawData.h"
#include "puzzle/view/IGBaseObject.h"

#include <functional>
#include <initializer_list>

namespace platform
{
class Animator;
class Sprite;
}

namespace game
{
class Effector;

// Something that can be seen and plays clips: the piece of an effect as it is, and the base of every
// look and of the HUD's parts. Where the template has no Effector, it adds one.
class IGBaseAnimationObject : public IGBaseObject
{
public:
    using ClipNames = std::vector<std::string>;

    void OnCreated() override;
    // Stops all clips and routines. The renderers keep their alpha.
    void Clear() override;

    // What a look plays for one of ETileDrawType.
    virtual void Draw(uint8_t drawType, TileObject& tileObject, const DrawData& data) {}

    // ---- Clips. The first shows when the call returns; each play ends the row of the one before
    void PlayAnimation(std::string_view name) { PlayAnimation({name}); }
    void PlayAnimation(std::initializer_list<std::string_view> names);
    virtual void PlayAnimations(ClipNames names);
    // Stands between two clips of a row, and changes the sorting order there.
    static std::string SortingOrderEntry(int order);

    // ---- The skeleton's clips
    void PlaySpineAnimation(std::initializer_list<std::string_view> names);
    void PlaySpineAnimation(std::string_view name) { PlaySpineAnimation({name}); }
    platform::Routine Co_PlaySpineAnimation(std::string name, std::function<void()> callback);

    // ---- Times, in seconds; 0 for what isn't there. "Current" is the clip that was played last
    ClipTimes CurrentTimes() const;
    float GetCurrentAnimatorLength() const;
    float GetCurrentAnimatorEventLength(std::string_view eventName) const;
    float GetCurrentSpineLength() const;
    std::string_view GetCurrentAnimatorClipName() const; // The clip that shows now.

    // ---- Looks
    virtual void SetAlpha(float alpha); // 0 also hides its particles for good.
    void SetRendererSprite(std::string_view rendererName, const platform::Sprite& sprite);
    // Takes the name of a sprite of the board; an unknown one shows nothing.
    void SetRendererSprite(std::string_view rendererName, std::string_view spriteName);

    game::Effector& Effector() const;
    platform::Animator* GetAnimator() const;

    // ---- Given by the interface, not used by the game
    // Plays beside the row, which goes on.
    void PlayRealAnimation(std::string_view name);

    // The length of all together.
    float GetAnimatorLength(std::initializer_list<std::string_view> names) const;

protected:
    virtual platform::Routine Co_PlayAnimation(ClipNames names);

    float _rendererAlpha = 1; // The last alpha that SetAlpha was given.

private:
    platform::Routine Co_PlaySpinAnimation(ClipNames names);
    bool CanPlay(const ClipNames& names) const;

    mutable game::Effector* _effector = nullptr;
    platform::RoutineHandle _animationCoroutine;
};
}
