/*
 * Gives tests a complete game without drawing, random ways to play it, and checks on its state. A
 * test starts a stage, makes moves or hits, lets frames pass and then asks FindFaults, which
 * returns an empty text when the resting board is in order. The surroundings collect notes while
 * the game runs, and AwaitNote runs frames until a certain one appears. A second fixture reads the
 * stage files once and repeats a test for each of them.
 */
#pragma once

#include "PlainBoard.h"
#include "Ports.h"

#include "framework/core/files/UserConfig.h"
#include "platform/data/Files.h"
#include "platform/time/Random.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

#include <map>

namespace game
{
// Plays whole games, undrawn. How many turns a stage has is up to the test.
class GameFixture : public FreshStart
{
protected:
    // The surroundings and the game are already built when this body runs, as members come before
    // it.
    GameFixture()
    {
        platform::Log::SetConsole(platform::LogType::ERROR);
        UserConfig::Instance().Init();
    }

    // For a long run: SOAK_MOVES=10000 build/debug/test_puzzle_game
    static int SoakMoves()
    {
        // Text that is no number gives 0 moves, because atoi does not report errors.
        const char* wanted = std::getenv("SOAK_MOVES");
        return wanted ? std::atoi(wanted) : 400;
    }

    void Start(const std::string& text, int turns, uint64_t seed = 1)
    {
        auto stage = ReadStageText(text, 1).stage;
        stage->TurnCount = turns;
        game.Start(stage, seed);
    }

    struct Move
    {
        int from;
        int to; // the same: a tap
    };
    // The moves that match something, and what can be done with special blocks.
    std::vector<Move> LegalMoves()
    {
        // A special block with four neighbours gives one tap and four swaps, a SPECIAL_5L just the
        // swaps. Two special blocks side by side list their swap from either end, so a pair of
        // cells may be in here more than once.
        std::vector<Move> moves;
        const MatchWindow window = MatchWindow::OnScreen();
        // Found moves count cells within the window, while Tap and Swap want them counted on the
        // whole board.
        for (const MatchableTileData& move : game.Engine().MatchableController()->FoundMoves())
            moves.push_back({window.ToWorldIndex(move.From), window.ToWorldIndex(move.To)});
        const Board& board = game.Board();
        for (int cell = 0; cell < board.TileCount(); ++cell)
        {
            const auto* block = board.Get<BlockObject>(cell);
            if (!block || !EBlockObjectType::IsSpecial(block->Type()) || board.Get<ObstacleObject>(cell) ||
                !IGData::Coordinate::ContainsScreen(cell))
                continue;
            if (block->TypeValue() != EBlockObjectTypeValue::Special::SPECIAL_5L)
                moves.push_back({cell, cell});
            for (const uint32_t side :
                 {EDirection::TOP, EDirection::BOTTOM, EDirection::LEFT, EDirection::RIGHT})
            {
                const int to = IGData::Coordinate::GetWorldIndexByDirection(cell, side);
                // The neighbour may lie beyond the edge, so the window is checked before the board
                // is asked.
                if (IGData::Coordinate::ContainsScreen(to) && board.Get<BlockObject>(to))
                    moves.push_back({cell, to});
            }
        }
        return moves;
    }
    // False while the player has no move yet: the board is about to be shuffled.
    bool DoRandomMove()
    {
        game.Frame(); // The search follows the rest.
        const std::vector<Move> moves = LegalMoves();
        if (moves.empty())
            return false;
        // Range leaves out its upper bound, so the size as bound still gives a valid index.
        const Move move = moves[platform::Random::Range(0, static_cast<int>(moves.size()))];
        if (move.from == move.to)
            game.Tap(move.from);
        else
            game.Swap(move.from, move.to);
        return true;
    }

    // Taps in one case of three and otherwise swaps in a random direction, without asking whether
    // the move is allowed. Half the time it also tries a legal move one frame later, while the
    // first may still be running.
    void TouchAnywhere()
    {
        using platform::Random;
        constexpr std::array SIDES{EDirection::TOP, EDirection::BOTTOM, EDirection::LEFT, EDirection::RIGHT};
        const int cell = IGData::Coordinate::WorldCoordToIndex(Random::Range(1, 10), Random::Range(1, 10));
        if (Random::Range(0, 3) == 0)
            game.Tap(cell);
        else
            game.Swap(cell, IGData::Coordinate::GetWorldIndexByDirection(cell, SIDES[Random::Range(0, 4)]));
        if (Random::Range(0, 2) == 0)
            DoRandomMove();
    }

    // Gives the player two special blocks side by side, and has him swap them at once.
    void CombineAnywhere()
    {
        using platform::Random;
        // The column ends at 8, so that the partner to the right is at most in column 9.
        const int cell = IGData::Coordinate::WorldCoordToIndex(Random::Range(1, 9), Random::Range(1, 10));
        const auto isFree = [this](int place)
        {
            const auto* block = game.Board().Get<BlockObject>(place);
            return block && EBlockObjectType::IsNormal(block->Type()) &&
                   ETileObjectState::IsIdle(block->State()) && !game.Board().IsBusyTile(place) &&
                   !game.Board().Get<ObstacleObject>(place);
        };
        if (!isFree(cell) || !isFree(cell + 1))
            return;
        // Half the pairs are two SPECIAL_5L; otherwise each block draws its own kind from 1 to 5.
        const bool areMirrorBalls = Random::Range(0, 2) == 0;
        for (const int place : {cell, cell + 1})
            game.Board().Get<BlockObject>(place)->ChangeTypeTo(
                EBlockObjectType::SPECIAL,
                areMirrorBalls ? EBlockObjectTypeValue::Special::SPECIAL_5L : Random::Range(1, 6),
                ETileDrawType::IDLE);
        game.Swap(cell, cell + 1);
    }

    // As an item does.
    static void HitAnywhere()
    {
        using platform::Random;
        const int cell = IGData::Coordinate::WorldCoordToIndex(Random::Range(1, 10), Random::Range(1, 10));
        // Creates a record that asks for the hit, and leaves the rest to the engine. The cell is
        // not looked at first, so it may be empty.
        EngineExtension::CreateEntityData(RequestSingleRemove{
            .Index = cell, .RemoveInfo = std::make_shared<RemoveInfo>(RemoveInfo{.UseItem = true})});
    }

    // What must not be while the board rests.
    std::string FindFaults() const
    {
        // Call it after the game has settled, since a block in mid-fall counts as a fault. Faults
        // of a cell come with column and row: a busy cell 60 reads "busy 5,5; ".
        std::string faults;
        const auto check = [&faults](bool isWrong, const char* what, int cell)
        {
            if (isWrong)
                faults += what + (" " + std::to_string(cell % 11)) + "," + std::to_string(cell / 11) + "; ";
        };
        const Board& board = game.Board();
        for (int cell = 0; cell < board.TileCount(); ++cell)
        {
            check(board.IsBusyTile(cell), "busy", cell);
            if (const auto* block = board.Get<BlockObject>(cell))
            {
                check(block->Index() != cell, "wrong index", cell);
                check(!ETileObjectState::IsIdle(block->State()), "block not idle", cell);
                check(platform::Vec2(block->Position()) != IGData::Coordinate::WorldIndexToPosition(cell),
                      "out of place", cell);
            }
            const auto* obstacle = board.Get<ObstacleObject>(cell);
            // Fish bowls change between two turns.
            check(obstacle && ETileObjectState::IsDestroyingState(obstacle->State()), "obstacle still hit",
                  cell);
        }
        // Index lists are borrowed and have to be given back; at rest none may be out.
        if (const int lent = game.Engine().SharedIndexBuffer()->UsedCount())
            faults += std::to_string(lent) + " lists lent; ";
        if (IGEntityManager::HasData<CombineDoubleMirrorBall>())
            faults += "two mirror balls still wait; ";
        // The turn count is kept twice, and both must agree.
        if (IGData::Result::PrivateTurn.Get() != IGData::Result::RemainTurn.Get())
            faults += "turns differ; ";
        return faults + FindStrays();
    }
    // What is out of its pool without being on the board. Broken walls wait, hidden, for the game's end, and
    // pictures may still fly to the mission's panel.
    std::string FindStrays() const
    {
        std::string strays;
        for (const IGBaseObject* lent : IGObjectPoolManager::it().ActiveObjects())
        {
            // The lent object may be part of a piece, so its owner is looked up among the parents.
            // Without an owner it is a stray. An active owner must be the very piece the board
            // holds at the layer and index it names.
            const auto* piece = lent->GetObject().GetInParents<TileObject>();
            if (lent->GetObject().Name() == "FX1_object_move")
                continue;
            if (!piece || (piece->IsActive() &&
                           game.Board().GetTileObject(piece->Attribute(), piece->Index()) != piece))
                strays += lent->GetObject().Name() + " lent; ";
        }
        return strays;
    }

    // Have the surroundings taken a note that begins like this?
    bool IsNoted(std::string_view note) const
    {
        return std::ranges::any_of(surroundings.notes,
                                   [&](const std::string& taken) { return taken.starts_with(note); });
    }
    // Returns at once if such a note is already there, so older ones have to be taken out before.
    // Gives up after 3600 frames.
    bool AwaitNote(std::string_view note)
    {
        for (int frame = 0; frame < 3600 && !IsNoted(note); ++frame)
            game.Frame();
        return IsNoted(note);
    }

    // Declared before the game, so it is built earlier and outlives it.
    Surroundings surroundings;
    HeadlessGame game;
};

// Runs once for every stage that comes with the game.
class EachStageFixture : public GameFixture, public testing::WithParamInterface<int>
{
public:
    // Public and static, so that the list of parameters can be made outside the class and before a
    // fixture exists. The numbers come in rising order, as the map keeps them.
    static std::vector<int> Numbers()
    {
        std::vector<int> numbers;
        for (const auto& [number, text] : StageTexts())
            numbers.push_back(number);
        return numbers;
    }

protected:
    const std::string& Text() const { return StageTexts().at(GetParam()); }

    static const std::map<int, std::string>& StageTexts()
    {
        // Filled at the first call and kept for later ones, so the files are read once per run.
        static const std::map<int, std::string> texts = []
        {
            constexpr auto FOLDER = "resources/stages/";
            std::map<int, std::string> read;
            for (const std::string& name : platform::Files::List(FOLDER))
            {
                // The number is taken from the leading digits of the name, so 12.stage becomes
                // stage 12. A name without them makes stoi throw, and of two names with the same
                // number the later one stays.
                if (name.ends_with(".stage"))
                    read[std::stoi(name)] = *platform::Files::Read(FOLDER + name);
            }
            return read;
        }();
        return texts;
    }
};
}
