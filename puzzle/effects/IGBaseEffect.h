#pragma once

#include "puzzle/effects/EffectPiece.h"
#include "puzzle/view/IGResources.h"

#include <functional>

namespace game
{
class Board;
class IGEffectController;
class IGMono;

// Something that is shown once and ends; the board isn't stable while one plays. An effect is one public
// routine, whose parameters are what ShowEffect must be given. It takes records by value:
//
//     platform::Routine Co_PlayEffect(RequestChangeEffect request);
//
// The effect exits when that routine ends. However it ends, its other routines stop with it, and the
// pieces that still stand below it go back to their pools.
class IGBaseEffect : public QELBehaviour
{
public:
    using Callback = std::function<void()>;

    // Whose effect it is: a piece of the board, a controller, or nobody's.
    platform::Behaviour* RefObject = nullptr;

    // It goes back to its pool. Overrides undo what they have done, and call this.
    virtual void Dispose();
    // Gives back every piece that it has taken, wherever that stands.
    void Clear();

    // The place where a cell of the board is seen.
    static platform::Vec2 CellPosition(int cell);

    // A piece below this effect, or below another parent; then it outlives the effect.
    EffectPiece Dequeue(const IGResources& resources, platform::Object* parent = nullptr);
    EffectPiece DequeueAt(const IGResources& resources, int cell);
    EffectPiece DequeueAt(const IGResources& resources, platform::Vec2 position);
    static void Enqueue(const EffectPiece& piece);

protected:
    IGMono& Mono() const { return *_mono; }
    IGEffectController& Effects() const;
    Board& SharedBoard() const; // Exists as long as effects play.

    // Plays the clip to its end and gives the piece back.
    static platform::Routine Co_PlayOnce(EffectPiece piece, std::string_view clip);
    // A beam is drawn one cell long, pointing to the left.
    static void AimBeam(const EffectPiece& beam, platform::Vec2 from, platform::Vec2 to);
    // Keeps an effect that stays until somebody removes it.
    static platform::Routine Co_Stay();

private:
    friend class IGEffectController;
    platform::Routine Co_Play(platform::Routine steps);
    void Exit();

    IGMono* _mono = nullptr;
    Callback _completeCallback;
    std::vector<EffectPiece> _animationMap;
};
}
