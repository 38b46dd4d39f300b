/*
 * Steps a game frame by frame and turns what its effects post or show into something a test can
 * compare. StoryOf writes down the records about one block as words, Await stops at the first
 * frame with records of a type, and AwaitShown at the first piece of a template. All three give up
 * after 900 frames and return what they have, so an effect that hangs fails a test and does not
 * block it.
 */
#pragma once

#include "platform/data/Format.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "tests/puzzle/view/ViewFixture.h"

#include <map>

namespace game
{
// Listens to what effects tell the rules.
class StoryFixture : public ViewFixture
{
protected:
    // Steps until the object on the cell is complete, and tells what was posted about it: one text for each
    // frame in which there was something, as "start range".
    std::vector<std::string> StoryOf(int cell)
    {
        std::vector<std::string> story;
        // Taken before the first step, as the block may have left the cell when the story ends.
        // Records are matched with this object, not with whatever stands there later.
        const TileObject* object = Block(cell);
        for (int frame = 0;
             frame < 900 && (story.empty() || story.back().find("complete") == std::string::npos); ++frame)
        {
            game.Frame();
            if (std::string told = Told(*object); !told.empty())
                story.push_back(std::move(told));
        }
        return story;
    }

    // Steps to the first frame in which such records are posted.
    template <class Record>
    std::vector<std::shared_ptr<Record>> Await()
    {
        // Steps before it looks, so records have to be there after a frame of its own to be found.
        for (int frame = 0; frame < 900; ++frame)
        {
            game.Frame();
            if (IGEntityManager::HasData<Record>())
                break;
        }
        return IGEntityManager::GetDataList<Record>();
    }

    // The pieces of this template that are out of their pool.
    static std::vector<platform::Object*> Shown(const IGResources& entry)
    {
        // Pieces bear the last part of the path as their name: "a/b/c" gives "c". Without a slash,
        // rfind's npos plus 1 is 0, which keeps the whole path.
        const std::string_view name = entry.PrefabPath.substr(entry.PrefabPath.rfind('/') + 1);
        std::vector<platform::Object*> pieces;
        for (IGBaseObject* piece : IGObjectPoolManager::it().ActiveObjects())
        {
            if (piece->GetObject().Name() == name)
                pieces.push_back(&piece->GetObject());
        }
        return pieces;
    }
    std::vector<platform::Object*> AwaitShown(const IGResources& entry)
    {
        // Looks before it steps: if such a piece is out already, no frame passes.
        for (int frame = 0; frame < 900 && Shown(entry).empty(); ++frame)
            game.Frame();
        return Shown(entry);
    }

    static platform::Vec2 PlaceOf(int cell) { return IGData::Coordinate::WorldIndexToPosition(cell); }
    static float Distance(const platform::Object& object, platform::Vec2 place)
    {
        return (platform::Vec2(object.WorldPosition()) - place).Length();
    }

private:
    using Words = std::map<int, std::string_view>; // In the order in which they were posted.

    // Adds the word for each record of this type that is meant. The entity's id is the key, so
    // words of different types end up in one common order, whatever the order of the calls.
    template <class Record>
    static void Listen(Words& words, std::string_view word, const auto& isMeant)
    {
        std::vector<Entity> entities;
        std::vector<std::shared_ptr<Record>> records;
        IGEntityManager::GetEntityDataList(entities, records);
        for (size_t i = 0; i < records.size(); ++i)
        {
            if (isMeant(*records[i]))
                words[entities[i].id] = word;
        }
    }

    static std::string Told(const TileObject& object)
    {
        const auto isOfObject = [&](const auto& record) { return record.TargetObject == &object; };
        const auto isOfCell = [&](const auto& record) { return record.Index == object.Index(); };
        Words words;
        Listen<StartRemoveEffect>(words, "start", isOfObject);
        Listen<TriggerRemoveEffect>(words, "trigger", isOfObject);
        Listen<CompleteRemoveEffect>(words, "complete", isOfObject);
        Listen<SpecialBlockRemoveEffect>(words, "range", isOfCell);
        Listen<RequestCreateSpecialBlock>(words, "create", isOfCell);
        // These are taken whatever they are about, as no cell or object is compared.
        Listen<TimeIncrease>(words, "time", [](const auto&) { return true; });
        std::string told;
        for (const auto& [id, word] : words)
            told.append(told.empty() ? "" : " ").append(word);
        return told;
    }
};
}
