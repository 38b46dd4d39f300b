#pragma once

#include "puzzle/model/IGChildController.h"

namespace game
{
class Board;
class IGEffectController;
class IGMono;

// The base of IGMono's controllers: what all of them need of it.
// They never call the rules; they take records (ConsumeRecords), and answer with records.
class IGViewController : public IGChildController
{
public:
    void InitializeController(IMatch3GameController* parent) override;

protected:
    IGMono& Mono() const { return *_mono; }
    IGEffectController& Effects() const;
    // None until a stage is ready, and when its board has no tiles.
    Board* CreatedBoard() const;

private:
    IGMono* _mono = nullptr;
};
}
