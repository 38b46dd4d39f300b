#pragma once

#include "puzzle/effects/IGMono.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
class Board;
class BlockObject;
class TileObject;
struct ChangeInfo;
struct RemoveInfo;
struct RequestRemoveEffect;
struct RequestRemoveRangeEffect;
struct SwapInfo;

// A presentation that shows nothing and answers the rules as one with pictures does: the same records,
// in the same order, on the same objects. Games are tested and played automatically with it, and it is
// the shortest description of what the rules expect from a view.
//
// Every effect is a routine of a few steps. Blocks and the ground are removed in HeadlessRemoval.cpp,
// special blocks go off in HeadlessBlasts.cpp, obstacles take hits in HeadlessObstacles.cpp, and the
// ends of a stage are in HeadlessEnds.cpp.
class HeadlessView : public IGMono
{
public:
    // Seconds that each step of an effect takes. With 0 a step is a frame.
    void SetPace(float seconds) { _pace = seconds; }

    void SetSharedIndexBuffer(IGIndexBuffer* buffer) override { _indexBuffer = buffer; }
    int ActivedEffectCount() const override { return static_cast<int>(_effects.size()); }
    std::optional<int> StopBonusTurns() override;

    void InitializeController(IMatch3GameController* parent) override
    {
        IGController::InitializeController(parent);
    }
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void OnSkipController() override;
    void ClearController() override;
    void FinalizeController() override {}
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override { co_return; }
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override;
    platform::Routine Co_PlayIntroAnimationUI() override { co_return; }
    platform::Routine Co_PlayIntroAnimationEffect() override;

private:
    using Info = std::shared_ptr<RemoveInfo>;

    // ---- Effects
    struct Effect
    {
        int id;
        TileObject* object; // that is removed; often none
        uint32_t listId;    // to be given back at the end
    };
    void Play(platform::Routine steps, TileObject* object = nullptr, uint32_t listId = 0);
    platform::Routine Co_Play(int id, platform::Routine steps);
    void StopEffects();
    int CountEffects(const TileObject& object) const;
    platform::Seconds Step() const { return platform::Seconds(_pace); }

    // ---- What the engine asks for
    void AnswerSwaps();
    void AnswerRemovals();
    void AnswerHud();
    void AnswerEnds();
    template <class Answer>
    platform::Routine Co_Swap(SwapInfo info);
    void ChangeType(int index, const ChangeInfo& info);
    platform::Routine Co_RemoveRange(RequestRemoveRangeEffect request);

    // ---- Removals. `isLast` tells whether the object leaves the board
    void Remove(RequestRemoveEffect& request);
    platform::Routine Removal(TileObject& object, const RequestRemoveEffect& request);
    platform::Routine BlockRemoval(BlockObject& block, const RequestRemoveEffect& request);
    platform::Routine BoardRemoval(TileObject& ground);
    platform::Routine ObstacleRemoval(TileObject& obstacle, const RequestRemoveEffect& request);
    platform::Routine Co_Remove(TileObject& object, bool isLast);
    platform::Routine Co_RemoveWithSensors(TileObject& object, Info info);
    platform::Routine Co_RemoveNormalBlock(BlockObject& block, Info info);
    platform::Routine Co_RemoveGoalBlock(BlockObject& block);
    platform::Routine Co_LandBee(int target, bool includePaint);
    platform::Routine Co_RemoveGrass(TileObject& ground);
    platform::Routine Co_Paint(TileObject& ground);
    platform::Routine Co_BreakWall(TileObject& wall, int from);
    void PaintUnder(int index);

    // ---- Special blocks
    platform::Routine Co_GoOff(BlockObject& block, Info info, std::vector<int> targets);
    platform::Routine Co_Fly(BlockObject& block, Info info, std::vector<int> targets);
    platform::Routine Co_Blast(BlockObject& block, Info info);
    platform::Routine Co_Beams(BlockObject& block, Info info, std::vector<int> targets);
    platform::Routine Co_BigBang(BlockObject& block, Info info, std::vector<int> targets);

    // ---- Obstacles
    void LinkAccordions();
    void CountBubbles();
    void Free(TileObject& object);
    platform::Routine Co_OpenBox(TileObject& box);
    platform::Routine Co_HitCandle(TileObject& candle);
    platform::Routine Co_PutOutCandles(std::vector<TileObject*> candles);
    void AnswerCandle(const TileObject& candle);
    platform::Routine Co_BurstFireCracker(TileObject& cracker);
    platform::Routine Co_HitLunchBox(TileObject& box);
    platform::Routine Co_HitChainPopBox(TileObject& box, int from);
    platform::Routine Co_HitColorBox(TileObject& box, Info info);
    platform::Routine Co_HitFruitBasket(TileObject& basket);
    platform::Routine Co_HitFishBowl(TileObject& bowl);
    platform::Routine Co_FoldAccordion(TileObject& part);
    platform::Routine Co_Spread(TileObject& source, uint8_t subType); // a note or a bubble onto a block
    bool IsLeaving(uint8_t obstacleType) const;
    platform::Routine Co_RemoveAll(uint8_t obstacleType);

    // ---- The ends of a stage
    void EmptyFinished(uint8_t layer, uint8_t type, uint8_t subType, int left);
    platform::Routine Co_Clear();
    platform::Routine Co_MakeSpecialBlocks();
    platform::Routine Co_EndBonusTime();
    void OfferToContinue();

    Board* _board = nullptr; // the shared one
    IGIndexBuffer* _indexBuffer = nullptr;
    const std::vector<uint8_t>* _colours = nullptr; // of new blocks
    std::vector<int>* _projectileUsedList = nullptr;
    std::vector<int> _spawnTileObjectUsedList; // the cells that notes and bubbles fly to
    std::vector<uint8_t> _leavingTypes;        // the obstacles that the mission is done with
    std::vector<Effect> _effects;
    int _lastEffect = 0;
    std::optional<int> _bonusTurns; // still to be turned into special blocks
    float _pace = 0;
};
}
