/*
 * Recolours newly spawned normal blocks so that they follow a prepared sequence of two alternating
 * colours. Records either roll for whether the sequence is used or reload its settings. While it
 * is in use, blocks that come from a spawner take its colours one after another. With the last
 * colour the run is counted and a new sequence is drawn, which then waits for another successful
 * roll.
 */
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/time/Random.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

#include <ranges>

namespace game
{
void IGMovementController::ApplySpawnBalanceData()
{
    InitSpawnBalanceData();
    GenerateSpawnBlockType();
}

void IGMovementController::UpdateSpawnBalance()
{
    ConsumeRecords<SpawnObjectFix>(
        [this](SpawnObjectFix&)
        {
            // Range leaves out its upper bound, so a Probability of 30 succeeds on rolls 0 to 29.
            // A failed roll also switches off a run that is under way, but its position in the
            // sequence stays.
            _isSpawnBalanceActive = platform::Random::Range(0, 100) < _spawnBalance.Probability &&
                                    _spawnBalanceCount < _spawnBalance.Count;
        });
    ConsumeRecords<SpawnFixDataModified>(
        [this](SpawnFixDataModified&)
        {
            _spawnBalanceCount = 0;
            ApplySpawnBalanceData();
        });
}

void IGMovementController::InitSpawnBalanceData()
{
    _spawnBalance = {.Count = IGData::SpawnBalanceInfo::Count,
                     .Probability = IGData::SpawnBalanceInfo::Probability,
                     .SpawnedType = {}};
}

void IGMovementController::GenerateSpawnBlockType()
{
    _spawnBlockFixCount = 0;
    const std::vector<uint8_t>& colours = Engine().SpawnController()->NormalBlockSpawnValues();
    const int count = static_cast<int>(colours.size());
    if (_spawnBalance.Count < 1 || count == 0)
        return;

    // Two different ones, if there are two.
    const int first = platform::Random::Range(0, count);
    // The step is at least 1 and less than count, so it can't land on first again: with 4 colours,
    // first 3 and step 2 give 5 % 4 = 1.
    const int second = (first + platform::Random::Range(1, count)) % count;
    uint8_t colour = colours[first];
    uint8_t other = colours[second];

    _spawnBalance.SpawnedType.clear();
    for (const auto part : std::views::split(IGData::SpawnBalanceInfo::PatternInfo, '/'))
    {
        // The parts are run lengths: "3/2" gives three of colour, then two of other. A negative
        // length counts as 0, and the colours still swap after it.
        const int length = QelExtensionMethod::IntValue(std::string_view(part.begin(), part.end()));
        _spawnBalance.SpawnedType.insert(_spawnBalance.SpawnedType.end(), std::max(0, length), colour);
        std::swap(colour, other);
    }
}

void IGMovementController::BalanceSpawnedBlock(BlockObject& block, int srcWorldIndex)
{
    const std::vector<uint8_t>& colours = _spawnBalance.SpawnedType;
    if (!_isSpawnBalanceActive || !EBlockObjectType::IsNormal(block.Type()) || !IsSpawner(srcWorldIndex) ||
        _spawnBlockFixCount >= std::ssize(colours))
        return;

    block.ChangeTypeTo(block.Type(), colours[_spawnBlockFixCount++], ETileDrawType::NONE);
    block.Look().Draw(ETileDrawType::CREATED);
    if (_spawnBlockFixCount < std::ssize(colours))
        return;

    _isSpawnBalanceActive = false;
    ++_spawnBalanceCount;
    GenerateSpawnBlockType();
}
}
