#pragma once

#include "framework/core/json/JsonMapping.h"
#include "server/api/IOfflineData.h"

namespace game
{
// One batch of changes, as it is kept in a file.
class OfflineData final : public IOfflineData
{
public:
    const std::string& goodsActionLog() const override { return _goodsActionLog; }
    const std::string& data() const override { return _data; }
    double heartTM() const override { return _heartTM; }
    double timeStamp() const override { return _timeStamp; }
    int logIndex() const override { return _logIndex; }
    int count() const override { return _count; }

    // Appends the log; each of the components takes the place of its earlier state.
    void Update(const std::string& log, const platform::JsonNode& components, double timeStamp,
                double heartTM, int logIndex) override;
    bool IsVailed() const override { return !_goodsActionLog.empty() || _count > 0; }
    std::string GetBase64CompressedString() const override { return Components().ToCompressedBase64(); }

private:
    platform::JsonNode Components() const;

    std::string _goodsActionLog;
    std::string _data;
    double _heartTM = 0;
    double _timeStamp = 0;
    int _logIndex = 0;
    int _count = 0;

public:
    JSON_FIELDS(_goodsActionLog, _data, _heartTM, _timeStamp, _logIndex, _count)
};
}
