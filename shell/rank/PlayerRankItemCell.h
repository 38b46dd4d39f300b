#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "shell/rank/RankLine.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class ProfileName;
class ProfilePhoto;

// A row of a ranking: in its list, or the player's own above it.
class PlayerRankItemCell final : public QELVerticalTableViewCell
{
public:
    using ClickFamilyName = std::function<void(const std::string& guildId, platform::UiRect* row)>;

    void ResetData(const RankLine& line);

    ClickFamilyName OnClickFamilyName; // Without a guild, it is called with neither id nor row.

private:
    void ShowGuild(const std::optional<RankLine::Guild>& guild);
    void OnClickBTN();

    platform::Ref<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_RankRibbon;
    platform::Ref<platform::Picture> IMG_FamilyBadge;
    platform::Ref<platform::Picture> IMG_StageBG;
    platform::Ref<platform::Picture> IMG_Medal;
    platform::Ref<platform::Object> IMG_TopLeagueBG;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Label> TXT_Family;
    platform::Ref<platform::Label> TXT_StageValue;
    platform::Ref<platform::Label> TXT_TopLeagueScore;
    platform::Ref<platform::Object> BTN_FamilyInfo;
    platform::Ref<platform::Object> Line; // The guild's shield and name.
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfileName> _profileName;
    std::vector<platform::Sprite> _rankRibbonSprites;
    // One sprite for others, and one for the player himself.
    std::vector<platform::Sprite> _bgSprites;
    std::vector<platform::Sprite> _stageBgSprites;

    std::string _faimlyInfoID;
};
}
