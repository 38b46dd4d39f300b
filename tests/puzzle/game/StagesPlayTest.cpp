// Every stage that comes with the game, played to its ends.
#include "GameFixture.h"

#include "platform/draw/output/Drawing.h"
#include "platform/draw/output/Window.h"
#include "puzzle/model/store/RecordShelf.h"
#include "tests/server/FillModel.h"

#include <set>

namespace game
{
namespace
{
class StagesPlayTest : public EachStageFixture
{
protected:
    // Plays until a note begins like this.
    bool PlayUntil(std::string_view note, int mostMoves, bool isEndless = false)
    {
        for (int moves = 0; moves < mostMoves && !IsNoted(note);)
        {
            if (!game.Settle())
                return IsNoted(note);
            const std::string faults = FindFaults();
            game.Frame();
            if (IsNoted(note) || IGData::State::HasState(IGData::State::CLEAR_GAME))
                continue;
            EXPECT_EQ(faults, "");
            if (isEndless)
            {
                IGData::Result::RemainTurn = IGData::Result::InitialTurn.Get();
                IGData::Result::PrivateTurn = IGData::Result::InitialTurn.Get();
            }
            moves += DoRandomMove();
        }
        return IsNoted(note);
    }
};

INSTANTIATE_TEST_SUITE_P(All, StagesPlayTest, testing::ValuesIn(EachStageFixture::Numbers()),
                         testing::PrintToStringParamName());

TEST_P(StagesPlayTest, CanBeCleared)
{
    ReachStage(9); // The result is shown from the fourth on.
    Start(Text(), 10);
    ASSERT_TRUE(PlayUntil("result", 3000, true));
    EXPECT_TRUE(game.Settle());
    EXPECT_EQ(FindFaults(), "");
    EXPECT_EQ(IGData::Result::ResultType.Get(), "clear");
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_P(StagesPlayTest, CanBeFailed)
{
    Start(Text(), 2);
    ASSERT_TRUE(PlayUntil("continue?", 3) || AwaitNote("continue?"));
    EXPECT_TRUE(AwaitNote("lobby")) << "nobody goes on";
    EXPECT_THAT(errors, testing::IsEmpty());
}

// All that can be matched, without what waits above the board.
std::string Colours(const Board& board)
{
    std::string colours;
    for (const Tile& tile : board.Tiles())
    {
        const auto* block = tile.IsAllowedControl ? board.Get<BlockObject>(tile.Index) : nullptr;
        const bool isColoured = block && EBlockObjectType::IsNormal(block->Type());
        colours += isColoured ? static_cast<char>('0' + block->TypeValue()) : ' ';
    }
    return colours;
}

TEST_P(StagesPlayTest, BeginsWithABoardOfItsOwnThatHasAMoveAndNoMatch)
{
    constexpr int GAMES = 12;
    const auto stage = ReadStageText(Text(), 1).stage;
    const auto view = stage->FindData<ViewData>();
    const auto& blocks = view->TileObjectTypeData.at(ETileObjectAttr::BLOCK);
    const bool isOpen = std::ranges::count(blocks, EBlockObjectType::RANDOM) > 0;
    std::set<std::string> boards;
    for (int seed = 1; seed <= GAMES; ++seed)
    {
        SCOPED_TRACE(seed);
        game.Start(stage, seed);
        ASSERT_TRUE(game.Settle());
        game.Frame(); // The search follows the rest.
        EXPECT_EQ(IGData::Result::Score, 0) << "something has matched";
        EXPECT_FALSE(LegalMoves().empty());
        boards.insert(Colours(game.Board()));
    }
    EXPECT_EQ(boards.size() > 1, isOpen);
}

// One line a frame: how many records have been posted, which are stored, and what the board looks like.
class Trace
{
public:
    struct Marker : IComponentData
    {
    };

    void Add(const Board& board)
    {
        std::string line;
        const Entity entity = EngineExtension::CreateEntityData(Marker{});
        line += std::to_string(RecordShelf::Of<Marker>().Items().back().age - _firstAge) + " ";
        IGEntityManager::RemoveData<Marker>(entity);
        for (const RecordShelf* shelf : RecordShelf::All())
        {
            if (!shelf->Items().empty())
                line += shelf->Name() + " " + std::to_string(shelf->Items().size()) + " ";
        }
        for (int cell = 0; cell < board.TileCount(); ++cell)
        {
            for (const int layer :
                 {ETileObjectAttr::BLOCK, ETileObjectAttr::BOARD, ETileObjectAttr::OBSTACLE})
            {
                const TileObject* object = board.GetTileObject(layer, cell);
                line += object ? static_cast<char>('0' + object->Type() + 7 * object->TypeValue()) : ' ';
                if (object && layer == ETileObjectAttr::BLOCK)
                    line += std::to_string(object->Position().y);
            }
        }
        _lines.push_back(std::move(line));
    }
    void Begin()
    {
        const Entity entity = EngineExtension::CreateEntityData(Marker{});
        _firstAge = RecordShelf::Of<Marker>().Items().back().age;
        IGEntityManager::RemoveData<Marker>(entity);
    }
    const std::vector<std::string>& Lines() const { return _lines; }

private:
    uint64_t _firstAge = 0;
    std::vector<std::string> _lines;
};

TEST_P(StagesPlayTest, GoesTheSameWayAgainAlsoWhenDrawn)
{
    const auto play = [this]
    {
        Trace trace;
        surroundings.Take();
        Start(Text(), ReadStageText(Text(), 1).stage->TurnCount, 77);
        trace.Begin();
        for (int frame = 0; frame < SoakMoves() && !IsNoted("lobby"); ++frame)
        {
            game.Frame();
            if (game.IsSettled() && !IGData::State::HasState(IGData::State::CLEAR_GAME))
                DoRandomMove();
            trace.Add(game.Board());
        }
        return trace.Lines();
    };
    const std::vector<std::string> first = play();
    const platform::Window window({.title = "Drawn", .width = 72, .height = 128});
    const auto& drawing = world->System<platform::Drawing>();
    const std::vector<std::string> second = play();
    ASSERT_GT(drawing.Batches(), 0);
    ASSERT_EQ(first.size(), second.size());
    for (size_t frame = 0; frame < first.size(); ++frame)
        ASSERT_EQ(first[frame], second[frame]) << "frame " << frame;
}
}
}
