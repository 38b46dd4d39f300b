#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "shell/rank/RankLine.h"

#include <functional>
#include <vector>

namespace platform
{
class Button;
class Label;
class Picture;
class UiRect;
}

namespace game
{
class ProfileName;
class ProfilePhoto;

// The first three of the league, above the list of all others.
class RoyalTopRankItemCell final : public QelUI
{
public:
    using ClickFamilyName = std::function<void(const std::string& guildId, platform::UiRect* name)>;

    void ResetData(const std::vector<RankLine>& lines); // Fewer than three leave places free.
    void OnCreated() override;

    ClickFamilyName OnClickFamilyName; // Hears neither id nor name where there is no guild.

private:
    void Show(size_t entry, const RankLine& line);
    void OnClickBTN(size_t entry);

    // Each list has one entry for each of the three places.
    std::vector<platform::Ref<ProfilePhoto>> _profile;
    std::vector<platform::Ref<ProfileName>> _profileName;
    std::vector<platform::Ref<platform::Label>> _textScore;
    std::vector<platform::Ref<platform::Label>> _textFamily;
    std::vector<platform::Ref<platform::Picture>> _ImageFamilyBadge;
    std::vector<platform::Ref<platform::Button>> _btnFamily;
    std::vector<platform::Ref<platform::Picture>> _medal;

    std::vector<std::string> _faimlyInfoID;
};
}
