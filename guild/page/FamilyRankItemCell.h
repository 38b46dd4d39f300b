#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "shell/rank/PlayerRankItemCell.h"

namespace game
{
namespace ServerDatas
{
struct FamilyInfo;
struct FamilyRankingInfo;
}

// A row of the ranking of guilds: in its list, or the player's own guild above it.
class FamilyRankItemCell final : public QELVerticalTableViewCell
{
public:
    static bool IsOwn(const ServerDatas::FamilyRankingInfo& guild);

    void ResetData(const ServerDatas::FamilyRankingInfo& inRankData, int inIndex);
    void ShowOwn(int place, const std::string& stage); // Place 0 means that it has none.

    // Gets an empty id, and no row, for a guild that isn't known.
    PlayerRankItemCell::ClickFamilyName OnClickFamilyName;

private:
    void ShowPlace(int place, bool isMine, const std::string& stage);
    void ShowGuild(const ServerDatas::FamilyInfo* guild);
    void OnClickBTN();

    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_StageBG;
    platform::Ref<platform::Picture> IMG_RankRibbon;
    platform::Ref<platform::Picture> IMG_FamilyIcon;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Label> TXT_FamilyName;
    platform::Ref<platform::Label> TXT_MemberCnt;
    platform::Ref<platform::Label> TXT_StageValue;
    std::vector<platform::Sprite> _rankRibbonSprites;
    // For others, and for the player's own.
    std::vector<platform::Sprite> _bgSprites;
    std::vector<platform::Sprite> _stageBgSprites;

    std::string _familyInfoID; // Empty where a tap leads nowhere.
};
}
