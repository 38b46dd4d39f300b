#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "shell/rank/RankLine.h"
#include "shell/rank/RankPlace.h"

namespace game
{
namespace ServerDatas
{
struct UserRankingInfo;
}
class PlayerRankItemCell;
class PlayerRankScrollView;

// Base of the tabs that rank players: the player's own row above the list of all.
class RankTab : public QelUI
{
public:
    void InitUI(bool isVisible);
    virtual RankLine LineAt(int index) const = 0;

protected:
    void ShowRows(size_t count); // Shows them from the first on.
    void SetMeUI(const RankLine& mine);

    // ---- Lines with their place, their player and his guild; the tab adds what it ranks by
    static RankLine LineOf(int index, const std::string& userId, const std::string& guildId);
    template <class List>
    static RankLine MyLineIn(const List& list)
    {
        return MyLine(RankPlace::Find(list, [](const auto& entry) { return IsMe(entry->user_id); }));
    }

    // ---- For the tabs that rank by stages. His record may be none.
    static std::string StageText(const std::string& stage);
    static void AddMyStage(RankLine& line, ServerDatas::UserRankingInfo* mine);

    platform::Ref<PlayerRankScrollView> _scrollView;
    platform::Ref<platform::Object> OBJ_Empty;

private:
    static bool IsMe(const std::string& userId);
    static RankLine MyLine(int place);

    platform::Ref<PlayerRankItemCell> _meRow;
    float SCROLL_RECT_HEIGHT = 0; // The height of the list on a screen of the design's height.
};
}
