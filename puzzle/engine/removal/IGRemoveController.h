#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/containers/FixedArray.h"
#include "puzzle/model/records/Removal.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace game
{
class BlockObject;
class BoardObject;
struct ChangeInfo;
struct ChangeList;
struct FinishedInfluenceToCandleEffect;
struct RequestChangeType;
struct RequestSingleChangeType;

// Carries out every removal and every change of type: matches, special blocks and their combinations,
// skills, items. It asks the view for one effect an object and acts on what the view reports back:
//
//     request -> Co_RequestRemoveEffect: marks the objects, cell by cell or ring by ring
//                -> view: StartRemoveEffect     the neighbours feel it
//                         TriggerRemoveEffect   the object leaves its cell or loses a hit point
//                         CompleteRemoveEffect  ... and goes back to its pool
//
// The requests are handled in IGRemoveController.cpp, the walks over the cells in RemoveWalk.cpp,
// projectiles in RemoveProjectiles.cpp, what the view reports in RemoveSteps.cpp and what
// neighbours make of it in RemoveSensors.cpp, RemoveGroups.cpp and RemoveTension.cpp.
class IGRemoveController : public IGRuleController
{
public:
    // Seconds between two rings of a special block's range.
    static constexpr float LINEAR_INTERVAL = 0.025f;
    static constexpr float CIRCULAR_INTERVAL = 0.027f;

    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // The cells that projectiles fly to. No other projectile picks them.
    std::vector<int>& ProjectileUsedList() { return _projectileUsedList; }

private:
    // What a removal finds on one layer of a cell.
    enum Availability
    {
        REMOVE_AVAILABLE,
        REMOVE_AVAILABLE_SKIP,  // There is nothing to remove, so the next layer is looked at.
        REMOVE_AVAILABLE_BREAK, // The cell is closed to this removal.
    };

    // One removal on its way over the board.
    struct Walk
    {
        std::shared_ptr<RemoveInfo> info;
        FixedArray<int> cells;
        FixedArray<int> layers; // The layer to remove from, for each cell; 0 for the first removable one.
        int centerIndex = -1;
        bool isVersus = false;      // Shows fewer pictures.
        std::vector<int> ring = {}; // The cells of this ring, for the view.
        int selectTypeValue = -1;   // Taken from the last object that was hit.
        bool hasHit = false;
    };

    // ---- Requests
    template <class Record>
    void Consume(void (IGRemoveController::*process)(Record&));
    void ProcessToMatchedObjects(const MatchInfo& match);
    void ProcessToRequestSingleRemove(const RequestSingleRemove& request);
    void ProcessToRequestRemove(const RequestRemove& request);
    void ProcessToPostedRemove(const RequestRemove& request);
    void ProcessToSpecialRemove(const SpecialBlockRemoveEffect& effect);
    void ProcessToSpecialCombine(const RequestSpecialBlockCombine& request);
    void GoOffAlone(const RequestSpecialBlockCombine& request);
    void ProcessToCreateSpecialBlock(const RequestCreateSpecialBlock& request);
    void ProcessToSingleChangeType(const RequestSingleChangeType& request);
    void ProcessToChangeType(const RequestChangeType& request);
    void ProcessToRemoveProjectileUsedList(const RemoveProjectileUsedList& arrived);
    // Does a removal that starts here carry paint?
    void CheckBlockOnActivatedPaint(int index, RemoveInfo& info) const;
    // Matches of three leave no special block behind.
    static bool IsLargeMatch(int patternId);
    void RemoveObject(const TileObject& object, std::shared_ptr<RemoveInfo> info = nullptr);

    // ---- Walks over the cells
    platform::Routine Co_RequestRemoveEffect(std::shared_ptr<RemoveInfo> info, RemoveList list);
    platform::Routine Co_RequestChangeEffect(std::shared_ptr<ChangeInfo> info, ChangeList list);
    static bool CheckSequenceRemoveRange(int index, int center, int range);
    // A delayed removal takes only what is reserved for it, and parts of groups.
    Availability CheckRemoveAvailable(int layer, int index, bool delayedRemove) const;
    static Availability CheckDamageComponent(const TileObject* object, bool delayedRemove);
    TileObject* FindTarget(int index, int layer, bool delayedRemove) const;
    void RemoveAtCell(Walk& walk, int index, int layer);
    bool IsSpared(const Walk& walk, TileObject& target);
    void Hit(Walk& walk, TileObject& target);
    void PaintUnderRange(const Walk& walk, int index);
    void Hold(uint32_t listId) { _heldLists.push_back(listId); }
    void GiveBack(uint32_t listId);

    // ---- Projectiles
    void CheckProjectileComponent(const TileObject& target, const RemoveInfo& info, FixedArray<int>& targets);

    // ---- What the view reports
    void ProcessToStartRemoveEffect(const StartRemoveEffect& effect);
    void ProcessToRemoveIndex(const TriggerRemoveEffect& effect);
    void ProcessToRemoveObject(const CompleteRemoveEffect& effect);
    void ProcessFinishedInfluenceToCandleEffect(FinishedInfluenceToCandleEffect& effect);
    void TakeHit(TileObject& object);
    void DestroyObject(TileObject& object);
    static bool CheckDestroyByStepComponent(const TileObject& object);
    static bool CheckShieldComponent(const TileObject& object); // True if it survives the next hit.
    static bool CheckGroupComponent(const TileObject& object);
    static bool CheckSubTypeDamageComponent(const TileObject& object);
    void CheckToRemovedMissionTileObject(const TileObject& object) const;
    void ProcessToInfluenceGroup(TileObject& object) const;

    // ---- Neighbours that feel a removal
    void CheckLocalSensorComponent(int index, bool includePaint);
    void CheckWideSensorComponent(int index, bool isSpecialRange);
    void FeelRemovalAbove(BoardObject& ground, bool includePaint);
    static bool FeelsPaint(const BoardObject& ground); // True if it is still to be painted.
    void FeelRemovalBeside(TileObject& object, const BlockObject* removed, bool isSpecialRange);
    void ProcessToDestroyByColorComponent(const BlockObject& block, const TileObject& target);
    void ProcessToInfluenceSubType(TileObject& object);

    // ---- Objects of several cells, boxes that open in turn, walls
    bool ProcessToHasParentGroupObject(TileObject& object, const std::shared_ptr<RemoveInfo>& info);
    void ProcessToInfluenceHasParentGroup(const TileObject& object);
    bool CheckToDestroyByStepTileObject(const TileObject& object) const;
    void ProcessToActivateNextStepTileObject(const TileObject& object);
    void CheckBoundaryObjects(int index, const FixedArray<int>& cells);

    // ---- Blocks lean away from a removal
    void CheckTensionSpecialAroundBlocks(const FixedArray<int>& cells, int index, uint8_t removeType) const;
    void CheckTensionAroundBlocks(int index) const;

    std::vector<int> _projectileUsedList;
    std::vector<uint32_t> _heldLists; // The lists of the running walks.
};
}
