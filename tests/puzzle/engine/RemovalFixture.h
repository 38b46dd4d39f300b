#pragma once

#include "EngineFixture.h"

#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/store/ConsumeRecords.h"

namespace game
{
// The removal rules with a view that plays every effect within three frames.
class RemovalFixture : public EngineFixture
{
protected:
    struct Place
    {
        int index;
        int layer;
        bool operator==(const Place&) const = default;
        friend std::ostream& operator<<(std::ostream& out, const Place& place)
        {
            // Column and row are for a board SIZE cells wide; on a wider one the printed pair
            // differs from the real place.
            return out << place.index % SIZE << ',' << place.index / SIZE << " layer " << place.layer;
        }
    };

    Board& TheBoard() { return *engine.SharedBoard(); }
    ObstacleObject* Obstacle(int index) { return TheBoard().Get<ObstacleObject>(index); }

    // Records leave the store as they are copied, so a second call returns what was posted in
    // between.
    template <class T>
    static std::vector<T> Take()
    {
        std::vector<T> taken;
        ConsumeRecords<T>([&](T& record) { taken.push_back(record); });
        return taken;
    }

    // What the rules have asked the view to remove since the last call, by cells.
    std::vector<Place> TakeHits()
    {
        // Stable, so that two hits on one cell keep the order in which the rules asked for them.
        std::ranges::stable_sort(hits, {}, &Place::index);
        return std::exchange(hits, {});
    }

    // What the projectiles of those objects fly to, in ascending order.
    std::vector<int> TakeTargets()
    {
        std::ranges::sort(targets);
        return std::exchange(targets, {});
    }
    // Nothing is reserved, half removed or lent any more.
    void ExpectCalm()
    {
        // Looks for leftovers on the three layers and in the shared pools; call it after Settle(),
        // since a removal under way fails it rightly.
        for (int i = 0; i < TheBoard().TileCount(); ++i)
        {
            EXPECT_FALSE(TheBoard().IsBusyTile(i)) << i % SIZE << ',' << i / SIZE;
            for (const int layer :
                 {ETileObjectAttr::BLOCK, ETileObjectAttr::BOARD, ETileObjectAttr::OBSTACLE})
            {
                const TileObject* object = TheBoard().GetTileObject(layer, i);
                EXPECT_FALSE(object && ETileObjectState::IsDestroyingState(object->State()))
                    << Place{i, layer};
            }
        }
        EXPECT_EQ(indexBuffer.UsedCount(), 0);
        EXPECT_TRUE(engine.RemoveController()->ProjectileUsedList().empty());
    }

    // A frame of the rules, then one of the view, then waiting routines.
    void Frame(double seconds = 1.0 / 60)
    {
        // No time passes here: the posted records are handled, and the clock moves in world.Step()
        // below.
        engine.RemoveController()->AdvanceTime(0);
        // Completion comes before triggering. In the other order an object would be triggered and
        // completed within one frame, and the state in between would never be seen.
        for (TileObject* object : std::exchange(triggered, {}))
            EngineExtension::CreateEntityData(CompleteRemoveEffect{.TargetObject = object});
        for (TileObject* object : std::exchange(started, {}))
        {
            EngineExtension::CreateEntityData(TriggerRemoveEffect{.TargetObject = object});
            triggered.push_back(object);
        }
        // Once for what the controller asked for, and again after the step for what resumed
        // routines ask for, such as the later rings of a range.
        Notice();
        world.Step(seconds);
        Notice();
    }
    void Settle()
    {
        // Twenty frames are a third of a second of world time, which outlasts the three frames of
        // an effect and a hit that follows from it.
        for (int frame = 0; frame < 20; ++frame)
            Frame();
    }

    // A removal of these cells, from the first layer that has something to remove.
    void Remove(std::vector<int> cells, RemoveInfo info = {})
    {
        EngineExtension::CreateEntityData(
            RequestRemove{.IndexBufferId = indexBuffer.Create(cells).UID(),
                          .RemoveInfo = std::make_shared<RemoveInfo>(std::move(info))});
        Frame();
    }
    void Match(std::vector<int> cells, int pattern = 301)
    {
        // The first cell serves as the centre, so the list must not be empty.
        EngineExtension::CreateEntityData(MatchInfo{
            .PatternId = pattern, .CenterIndex = cells.front(), .BufferId = indexBuffer.Create(cells).UID()});
        Frame();
    }

private:
    void Notice()
    {
        ConsumeRecords<RequestRemoveEffect>(
            [this](RequestRemoveEffect& request)
            {
                // The targets are copied out before Dispose() gives the request's buffers back;
                // ExpectCalm() counts those still in use.
                for (const int target : indexBuffer.Get(request.ProjTargetIndexBufferId))
                    targets.push_back(target);
                request.Dispose(indexBuffer);
                hits.push_back({request.Index, request.Attribute});
                TileObject* object = TheBoard().GetTileObject(request.Attribute, request.Index);
                // A wall is noted as hit but gets no effect played. The same goes for a cell whose
                // object has gone meanwhile.
                if (!object || request.Attribute == ETileObjectAttr::BOUNDARY)
                    return;
                EngineExtension::CreateEntityData(
                    StartRemoveEffect{.TargetObject = object,
                                      .SensorCheck = request.RemoveInfo->SensorCheck,
                                      .IncludePaint = request.RemoveInfo->IncludePaint,
                                      .SpecialRemoveRange = request.RemoveInfo->SequenceRemove});
                started.push_back(object);
            });
    }

    std::vector<Place> hits;
    std::vector<int> targets;
    std::vector<TileObject*> started;
    std::vector<TileObject*> triggered;
};
}
