#pragma once

#include "framework/core/time/ServerTime.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/versus/IWSRoyalModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// A game is over: its final ranking.
struct WSBlitzGameFinish : IWSRoyalModel
{
    static constexpr std::string_view MESSAGE_TYPE_FINISH_GAME = "FINISH_GAME";

    struct RankData
    {
        static std::optional<RankData> Create(const MsgMap& payload);

        std::string id;
        int32_t grade = 0;
        int64_t until_tm = 0; // When he ended or dropped out, in milliseconds since 1970.
        int32_t rank = 0;     // Counts from 1.

        // ---- Given by the interface, not used by the game
        ServerTime limit_dt() const;
    };

    WSBlitzGameFinish(std::string_view type, std::string roomName, std::string text, int64_t time);
    static std::optional<WSBlitzGameFinish> Create(const MsgMap& payload);

    const std::vector<RankData>& GetRank() const { return ranked; }
    void AddRank(RankData row); // The first of each id stays.

    std::string m_type;
    std::string name;
    std::string body;
    int64_t tm = 0; // By the server's clock, in milliseconds since 1970.
    std::vector<RankData> ranked;

    // ---- Given by the interface, not used by the game
    void ClearRank() { ranked.clear(); }
};
}
