// Boards that nobody has thought out, played by nobody who thinks.
#include "RandomStage.h"
#include "GameFixture.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/hud/missions/MissionKind.h"
#include "puzzle/model/kinds/EBoardObjectType.h"

namespace game
{
namespace
{
class RandomStageTest : public GameFixture
{
protected:
    static constexpr int ENDLESS = 100000; // turns
    static constexpr int MOVES = 25;       // So many on each board.
    static int Boards() { return SoakMoves() / MOVES; }

    // The first one that can be read: some leave no room for moves.
    static std::string WriteStage(uint64_t seed)
    {
        for (RandomStage stage(seed);;)
        {
            std::string text = stage.Write();
            try
            {
                ReadStageText(text, 1);
                return text;
            }
            catch (const StageTextError&)
            {
            }
        }
    }

    static bool IsCleared() { return IGData::State::HasState(IGData::State::CLEAR_GAME); }
    // After a clear it would take as long as the turns last.
    bool ComesToRest() { return game.Settle() || IsCleared(); }

    static std::string KeyOf(const MissionKind& kind)
    {
        return IGMissionController::GetMissionItemSecurityKey(kind.Attribute, kind.Type, kind.TypeValue,
                                                              kind.SubType, kind.SubTypeValue);
    }
    int CountOnBoard(const std::string& key) const
    {
        const Board& board = game.Board();
        int count = 0;
        for (int cell = 0; cell < board.TileCount(); ++cell)
        {
            const auto* ground = board.Get<BoardObject>(cell);
            const bool isDone = ground && ground->IsPainted();
            for (const TileObject* object : std::initializer_list<const TileObject*>{
                     board.Get<BlockObject>(cell), board.Get<ObstacleObject>(cell),
                     isDone ? nullptr : ground})
                count += object && key == KeyOf({object->Attribute(), object->Type(), object->TypeValue(),
                                                 object->SubType(), object->SubTypeValue()});
        }
        return count;
    }
    // The targets of which not as many are left to collect as lie on the board.
    std::string FindMiscounts() const
    {
        std::string miscounts;
        for (const auto& target : FindMissionTargets(*IGData::StageData())->Data)
        {
            const std::string key = KeyOf(MissionKind::Of(target));
            const int left = IGData::Result::Get(key);
            // Grass that grows after the last has been cut isn't asked for.
            const bool mayGrowBack = left == 0 && target.Attribute == ETileObjectAttr::BOARD &&
                                     EBoardObjectType::IsGrass(target.Type);
            if (target.Type != EBlockObjectType::NORMAL && !mayGrowBack && left != CountOnBoard(key))
                miscounts += key + "; ";
        }
        return miscounts;
    }
};

TEST_F(RandomStageTest, EveryBoardRestsAndCountsRight)
{
    for (int seed = 0; seed < Boards(); ++seed)
    {
        const std::string text = WriteStage(seed);
        SCOPED_TRACE("seed " + std::to_string(seed) + "\n" + text);
        Start(text, ENDLESS, seed);
        for (int round = 0; round < MOVES; ++round)
        {
            ASSERT_TRUE(ComesToRest()) << FindFaults();
            if (IsCleared())
                break;
            ASSERT_EQ(FindFaults() + FindMiscounts(), "");
            DoRandomMove();
            Frames(platform::Random::Range(1, 60));
            TouchAnywhere(); // Touches the middle of it.
            CombineAnywhere();
            Frames(platform::Random::Range(1, 60));
            HitAnywhere();
        }
        ASSERT_THAT(errors, testing::IsEmpty());
    }
}

// Numbers of the stored form are changed here and there. The stage is refused, or does no harm.
TEST_F(RandomStageTest, ADamagedStageIsRefusedOrComesToRest)
{
    constexpr std::array NUMBERS{"0", "1", "3", "8", "17", "60", "120", "255", "-1", "2147483647"};
    for (int seed = 0; seed < Boards(); ++seed)
    {
        std::string stored = ReadStageText(WriteStage(seed), 1).stage->ExportToJson().ToText();
        platform::Generator random(seed);
        for (int change = 0; change < 6; ++change)
        {
            const size_t begin = stored.find_first_of("0123456789", random.Range(0, std::ssize(stored) - 9));
            const size_t end = stored.find_first_not_of("0123456789", begin);
            stored.replace(begin, end - begin, NUMBERS[random.Range(0, std::size(NUMBERS))]);
        }
        SCOPED_TRACE("seed " + std::to_string(seed) + "\n" + stored);
        try
        {
            const auto stage = std::make_shared<StageData>();
            stage->ImportFromJson(platform::JsonNode::Parse(stored));
            stage->TurnCount = ENDLESS;
            game.Start(stage, seed);
        }
        catch (const std::exception&)
        {
            continue;
        }
        for (int move = 0; move < MOVES && !IsCleared(); ++move)
        {
            ASSERT_TRUE(ComesToRest()) << FindFaults();
            DoRandomMove();
            game.Frame();
        }
    }
}
}
}
