/*
 * Fills the empty spawn cells once a frame, either from the sequence that the stage assigns to a
 * cell or with a normal block of a random colour. ReadyToStartGame loads the sequences, limits and
 * colours, AdvanceTime draws on them, and ClearController drops them. For an empty cell the next
 * object of its sequence is taken, weighed against the mission and the board, and then made or
 * replaced. One shared event record, refilled in each frame, tells the view of the new blocks.
 */
#include "puzzle/engine/movement/IGSpawnController.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/time/Random.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"

#include <algorithm>

namespace game
{
namespace
{
// No match would ever find other colours, which only a damaged stage names.
void AddNew(std::vector<uint8_t>& colours, uint8_t colour)
{
    const bool isColour = colour >= 1 && colour <= EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT;
    if (isColour && std::ranges::count(colours, colour) == 0)
        colours.push_back(colour);
}

// What the mission asks for must be able to appear.
void AddMissionColours(std::vector<uint8_t>& colours, const StageData& stage)
{
    // A stage without targets, or with another kind of mission, adds nothing here.
    const TileObjectMapData* targets = FindMissionTargets(stage);
    if (!targets || IGData::MissionMode != EMissionMode::COLLECT_MISSION_OBJECT)
        return;
    for (const auto& target : targets->Data)
    {
        if (ETileObjectAttr::IsBlock(target.Attribute) && EBlockObjectType::IsNormal(target.Type) &&
            !EBlockObjectSubType::IsLocateOnBlock(target.SubType))
            AddNew(colours, target.TypeValue);
    }
}
}

const IGSpawnController::ObjectData& IGSpawnController::SpawnData::GetData() const
{
    static const ObjectData NONE;
    return HasData() ? _objects[_index] : NONE;
}

void IGSpawnController::SpawnData::Next()
{
    // Wraps after the last object: with three of them the index runs 0, 1, 2, 0. In an empty
    // sequence it stays 0.
    if (++_index >= std::ssize(_objects))
        _index = 0;
}

// Needs a current object, as the range to erase includes the one at _index. At index 1 two objects
// go, and the third becomes the first.
void IGSpawnController::SpawnData::ClearFromIndex()
{
    _objects.erase(_objects.begin(), _objects.begin() + _index + 1);
    _index = 0;
}

void IGSpawnController::InitializeController(IMatch3GameController* parent)
{
    IGRuleController::InitializeController(parent);
    _eventEntity = IGEntityManager::CreateEntity();
    _spawnEvent = IGEntityManager::MakeRecord<SpawnEventData>();
}

void IGSpawnController::ReadyToStartGame(const ControllerData&)
{
    const auto& stage = IGData::StageData();
    const ViewData* view = IGData::CurrentStageViewData();
    if (!stage || !view)
        return;

    // The sequences are appended to below, so those of an earlier game have to go first.
    ClearSpawnData();
    // If a kind is listed twice, its first limit counts, since try_emplace leaves an existing
    // entry alone.
    if (const auto limits = stage->FindData<SpawnerObjectMapData>())
    {
        _spawnerLimits.clear();
        for (const auto& object : limits->Data)
            _spawnerLimits.try_emplace(object.Type, object.Count);
    }
    // A cell makes its objects in the order in which they are listed here.
    if (view->SpawnData)
    {
        for (const SpawnAssignData& object : view->SpawnData->AssignData)
            _spawnData[object.Index].Add(object);
    }
    // The upper bound is exclusive, hence the + 1. Without spawn data the count is 0, so no colour
    // is drawn and just those found in the stage are played.
    GenerateRandomBlockTypes(1, EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT + 1,
                             view->SpawnData ? view->SpawnData->SetCount : 0);
    SetActiveController(true);
}

void IGSpawnController::ClearController()
{
    IGRuleController::ClearController();
    ClearSpawnData();
    _spawnEvent->Data.clear();
    _normalBlockSpawnValues.clear();
    _spawnerLimits.clear();
}

void IGSpawnController::ClearSpawnData()
{
    _spawnData.clear();
}

uint8_t IGSpawnController::GetRandomBlockTypeValue() const
{
    if (_normalBlockSpawnValues.empty())
        return 0;
    // Relies on the integer Range leaving out its upper end, as the size itself lies past the last
    // colour.
    return _normalBlockSpawnValues[platform::Random::Range(0,
                                                           static_cast<int>(_normalBlockSpawnValues.size()))];
}

// Colours found in the stage are all kept, even if they are more than `count`; chance just fills
// the gap. With 2 and 5 found, a range of [1, 7) and a count of 4, two of 1, 3, 4 and 6 are added.
// Colours that the list already holds count too, as it isn't emptied here.
void IGSpawnController::GenerateRandomBlockTypes(int min, int max, int count)
{
    std::vector<uint8_t>& colours = _normalBlockSpawnValues;
    const auto& stage = IGData::StageData();
    if (const ViewData* view = IGData::CurrentStageViewData(); stage && view)
    {
        // `none` spares the loops below a null check. It must live as long as `spawns`, which may
        // refer to it.
        const game::SpawnData none;
        const game::SpawnData& spawns = view->SpawnData ? *view->SpawnData : none;
        for (const uint8_t colour : spawns.RespawnTypes)
            AddNew(colours, colour);
        AddMissionColours(colours, *stage);
        for (int i = 0; i < view->TileCount(); ++i)
        {
            if (EBlockObjectType::IsNormal(view->GetBlockType(i)))
                AddNew(colours, view->GetBlockTypeValue(i));
        }
        for (const SpawnAssignData& object : spawns.AssignData)
        {
            if (EBlockObjectType::IsNormal(object.ObjectData.Type))
                AddNew(colours, object.ObjectData.TypeValue);
        }
    }

    std::vector<uint8_t> others;
    for (int colour = min; colour < max; ++colour)
    {
        if (std::ranges::count(colours, colour) == 0)
            others.push_back(static_cast<uint8_t>(colour));
    }
    platform::Random::Shuffle(others);
    for (size_t i = 0; i < others.size() && std::ssize(colours) < count; ++i)
        colours.push_back(others[i]);
    QelExtensionMethod::ShuffleList(colours);
}

void IGSpawnController::AdvanceTime(float)
{
    const Board* board = CreatedBoard();
    if (!board)
        return;

    // The record is reused, so without this the blocks of the last frame would be reported again.
    _spawnEvent->Data.clear();
    for (const int index : IGData::SpawnableIndices())
    {
        if (!board->Get<BlockObject>(index))
            _spawnEvent->Data.push_back({&SpawnBlock(index)});
    }
    ConsumeRecords<SpawnTileObject>([this](const SpawnTileObject& request)
                                    { RequestSpawnTileObject(request); });

    // The record may still lie there when the view sleeps.
    if (!_spawnEvent->Data.empty() && !IGEntityManager::HasData<SpawnEventData>())
        IGEntityManager::AddData(_eventEntity, _spawnEvent);
}

// What comes before an end mark is made once. The mark itself is nothing to make.
IGSpawnController::ObjectData IGSpawnController::GetSpawnAssignData(int index)
{
    // A cell without a sequence gives an object of no kind, which SpawnBlock turns into a normal
    // block.
    const auto found = _spawnData.find(index);
    if (found == _spawnData.end())
        return {};
    SpawnData& sequence = found->second;
    // Take A, an end mark, B and C: A is made, then the mark drops A and itself, and from there on
    // B and C alternate. It is a loop because marks may follow one another. After a mark at the
    // very end the sequence is empty.
    while (sequence.GetData().End)
        sequence.ClearFromIndex();
    const ObjectData next = sequence.GetData();
    sequence.Next();
    return next;
}

// The sequence moves on even if its object isn't wanted, so a refused object loses its turn
// instead of being tried again for the next block.
BlockObject& IGSpawnController::SpawnBlock(int index)
{
    const ObjectData next = GetSpawnAssignData(index);
    const TileObjectMapData::ObjectData& object = next.ObjectData;
    const bool isWanted = IsWanted(object);
    const uint8_t type = isWanted ? object.Type : EBlockObjectType::NORMAL;
    const uint8_t typeValue = isWanted ? object.TypeValue : GetRandomBlockTypeValue();
    // The sub type is lost when a normal block replaces an object of another kind. The chance is
    // drawn last, and not at all for an object without a sub type.
    const bool hasSubType =
        object.SubType && type == object.Type && platform::Random::Range(0.0f, 1.0f) < next.SubTypeAddedRatio;

    auto& block = Engine().CreateTileObject<BlockObject>(IGResources::BLOCK, index, type, typeValue,
                                                         hasSubType ? object.SubType : 0, hasSubType ? 1 : 0);
    Engine().SharedBoard()->SetTileObject(BlockObject::LAYER, index, &block);
    return block;
}

// Otherwise a normal block comes in its place: the mission needs no more than lie on the board, or
// the board is full of them.
bool IGSpawnController::IsWanted(const TileObjectMapData::ObjectData& object) const
{
    if (object.Type == EBlockObjectType::NONE || EBlockObjectType::IsRandom(object.Type))
        return false;
    const std::string key = IGMissionController::GetMissionItemSecurityKey(
        object.Attribute, object.Type, object.TypeValue, object.SubType, object.SubTypeValue);
    // An object that the mission doesn't count is made without a look at the limits.
    if (!IGData::Result::Has(key))
        return true;

    CellList present;
    IGIndexFindHelper::GetNonNormalSpecialBlockIndex(*CreatedBoard(), present, object.Type,
                                                     IGIndexFindHelper::ALL, true, true);
    // Both bounds are compared with what lies on the board now. With 3 still asked for and a limit
    // of 2, the object comes while fewer than 2 are there.
    const int count = present.Length();
    const auto limit = _spawnerLimits.find(object.Type);
    return count < IGData::Result::Get(key) && (limit == _spawnerLimits.end() || count < limit->second);
}
}
