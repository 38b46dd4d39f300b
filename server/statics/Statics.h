#pragma once

#include "server/statics/IQelStaticsBase.h"
#include "server/statics/QelServerStatics.h"

namespace game
{
namespace ServerStatics
{
struct Audience;
}

// The game's tables and texts, for everyone on the main thread:
//
//     if (const auto missile = Statics::Instance().item.Find(4001))
//         Show(missile->name);
class Statics final : public QelServerStatics, public IQelStaticsBase
{
public:
    static Statics& Instance();

    // What the server sends is also written to the cache, a moment later.
    void Parse(const platform::JsonNode& in) override;
    void ParseFromCache(const platform::JsonNode& in);
    // Drops the bundles, events, products and notices that are meant for others. Each parse does so.
    void SetAvailability(const ServerStatics::Audience& client);

    const Versions& VersionSet() const override { return versions; }
    std::string GetSystemsValue(std::string_view key) const override;
    void LoadLocalStatics(std::function<void()> done) override;

    // ---- Stages. These ids are those of rows; StageExtension finds a stage by its number.
    ServerStatics::RowPtr<ServerStatics::Stage> GetStage(int id) const { return stage.Find(id); }
    int GetStageCount() const; // For developers, also counts the stages beyond the server's limit.

    // ---- What the server switches on from a version of the client
    bool IsEnabledRemoteReport() const;
    static bool IsEnabledCoupon();

    bool IsiOSReviewMode() const { return false; }

    // ---- Given by the interface, not used by the game
    ServerStatics::RowPtr<ServerStatics::MapData> GetStageMapData(int id) const { return map_data.Find(id); }
    bool IsMaxStage(int number) const; // True beyond the last stage that may be played.
    bool IsEnabledOutstoreSdk() const;
    bool IsExaminModeOutstoreSdk() const;
    std::string GetMarketVersion() const; // The newest version in the store.

private:
    void SaveCacheFile() const;
};
}
