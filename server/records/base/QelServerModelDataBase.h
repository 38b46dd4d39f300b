#pragma once

#include "server/records/base/IServerModelData.h"
#include "server/records/base/IServerModelDataMessage.h"

#include <string>
#include <variant>
#include <vector>

namespace game
{
// What all records share: their owner's stamp, and the way in which their fields travel.
class QelServerModelDataBase : public IServerModelData,
                               public IServerModelDataMessage,
                               public std::enable_shared_from_this<QelServerModelDataBase>
{
public:
    template <class T>
    using Member = T QelServerModelDataBase::*;
    struct Field
    {
        std::string_view key;
        std::variant<Member<std::string>, Member<int>, Member<int64_t>, Member<double>, Member<bool>> member;
    };
    virtual const std::vector<Field>& FieldList() const = 0;

    // A field whose key is absent stays as it is; a number that is none becomes 0. Publishes nothing.
    void DecodeFromJson(const platform::JsonNode& inNode) override;
    // Every field in its order, each as a text.
    platform::JsonNode EncodeAsJson() const override;

    // The form for files on this device. A record whose encoding leaves something out puts it back here.
    virtual platform::JsonNode ToNode() const { return EncodeAsJson(); }
    void FromNode(const platform::JsonNode& node) { DecodeFromJson(node); }

    bool DirtyFlag() const final { return _dirtyFlag; }
    void ClearDirtyFlag() final { _dirtyFlag = false; }
    void SetDirtyFlagMessage(std::string_view inMessage) final;
    void SendDirtyFlagMessage(std::shared_ptr<Hashtable> inData = {}) const final;

private:
    std::string _changeMessage;
    bool _dirtyFlag = false;
};
}
