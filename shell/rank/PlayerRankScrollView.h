#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class RankTab;

// The rows of a ranking, and the button that floats beside a guild's name once that was tapped. The ranking
// of guilds derives its own from it.
class PlayerRankScrollView : public QELVerticalTableView
{
public:
    void Init(); // Hides the floating button.
    void Reset(RankTab& page, int count);
    void OnClickFamilyName(const std::string& guildId, platform::UiRect* row);
    // The best have cards above the rows.
    void OnClickNameOnCard(const std::string& guildId, platform::UiRect* name);

    void OnCreated() override;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
    void onClickBtnFamilyInfo();
    // False if the same name was tapped again, which hides the button.
    bool Select(const std::string& guildId, platform::UiRect* cell);

    platform::Ref<platform::Object> BTN_FamilyInfo;
    platform::Ref<RankTab> _page;
    platform::Ref<platform::UiRect> _rtsSelectedCell;
    std::string _familyInfoID;
};
}
