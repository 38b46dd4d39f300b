#pragma once

#include "puzzle/model/IGChildController.h"

namespace game
{
class Board;
class IGEngine;
class IGIndexBuffer;

// The base of the engine's controllers: what all of them need of the engine.
class IGRuleController : public IGChildController
{
public:
    void InitializeController(IMatch3GameController* parent) override;

protected:
    IGEngine& Engine() const { return *_engine; }
    // None until a stage is ready, and when its board has no tiles.
    Board* CreatedBoard() const;
    IGIndexBuffer& IndexBuffer() const;

private:
    IGEngine* _engine = nullptr;
};
}
