#pragma once

#include "platform/time/MessageBus.h"
#include "server/statics/service/Systems.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
// An empty model without any tables. It writes down what the model publishes.
class ModelFixture : public FreshStart
{
protected:
    using Key = EServerModelUpdateEventKey;
    using Texts = std::vector<std::string>;

    ModelFixture()
    {
        using platform::MessageBus;
        MessageBus::Of<Key>().Subscribe([this](Key key) { events.emplace_back(platform::EnumName(key)); });
        MessageBus::Of<QelCollectionMessage>().Subscribe([this](const auto& change)
                                                         { changes.push_back(change.Message); });
    }

    static ServerModel& model() { return ServerModel::Instance(); }
    static platform::JsonNode Json(std::string_view text) { return platform::JsonNode::ParseRelaxed(text); }
    static std::string Text(std::string_view json) { return Json(json).ToText(); }
    template <class T>
    static std::shared_ptr<T> Decode(std::string_view json)
    {
        const auto record = std::make_shared<T>();
        record->DecodeFromJson(Json(json));
        return record;
    }
    // The table `systems` has only this row from then on.
    static void SetSystem(const std::string& key, const std::string& value)
    {
        FillTable("systems", "{key: " + key + ", value: \"" + value + "\"}");
    }

    Texts events;  // The keys that answers have announced.
    Texts changes; // The keys that the client has changed.
};
}
