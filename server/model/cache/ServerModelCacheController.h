#pragma once

#include "framework/core/controllers/BaseController.h"
#include "platform/scene/Ref.h"
#include "platform/time/RunningTime.h"
#include "server/api/calls/Arguments.h"

#include <map>
#include <memory>

namespace game
{
// Other players' guilds and profiles. It keeps them in the model and on the device until they expire, and
// asks the server only for those that it lacks.
class ServerModelCacheController final : public BaseController, public platform::Mortal
{
public:
    using Callback = request::Callback;
    using Ids = std::vector<std::string>;

    enum class ECacheKey
    {
        FamilyInfo,
        AdventureUserProfile,
    };
    static constexpr std::string_view CACHE_PATH = "SERVER_MODEL_CACHE_PATH";
    static constexpr double SAVE_FILE_OFFSET_SECONDS = 3.0;

    // It reads its file when it is first asked for.
    static ServerModelCacheController& GetController();

    void Init() override { LoadFromFile(); }

    // ---- The callback hears true at once where all are at hand, and false at once where the same ones
    // are on their way.
    void LoadFamilyInfo(Callback callback, const Ids& ids);
    void LoadProfileInfo(Callback callback, const Ids& ids);
    // These give the call as an entry for a batch, and what to call when that is through; none of both
    // where the callback has heard already.
    platform::JsonNode LoadFamilyInfoInBatch(Callback callback, const Ids& ids, Callback& completion);
    platform::JsonNode LoadProfileInfoInBatch(Callback callback, const Ids& ids, Callback& completion);

    // `ids` with commas between them.
    bool IsWaitingRequest(ECacheKey key, const std::string& ids) const;
    void ClearRequest(ECacheKey key, const std::string& ids);

    // ---- The file
    void Save(); // Does nothing within a few seconds of the last time.
    void LoadFromFile();
    std::string savePath() const; // Each player has a file of his own.

    // ---- Given by the interface, not used by the game
    void UpdateCacheData() {}
    std::optional<platform::RunningTime> LastSavedTime() const { return _lastSavedTime; }

private:
    // What to ask the server for, and what to do with its answer.
    struct Fetch
    {
        std::string ids;
        Callback completion;
    };
    Fetch Begin(ECacheKey key, Callback callback, const Ids& ids);

    // A fetch waits only while somebody holds its completion: a call that ends in an alert is dropped
    // without a word.
    std::map<std::pair<ECacheKey, std::string>, std::weak_ptr<Callback>> _requestPool;
    std::optional<platform::RunningTime> _lastSavedTime;
};
}
