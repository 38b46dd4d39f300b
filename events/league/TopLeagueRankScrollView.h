#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"
#include "server/records/base/RecordPtr.h"

namespace game
{
namespace ServerDatas
{
struct TopLeagueRankInfo;
}
class PopupTopLeague;

// The player's group, the most trophies first. Equals stay in the server's order.
class TopLeagueRankScrollView final : public QELVerticalTableView
{
public:
    // Fills the list, and gives the player's rank: 0 for who isn't on it.
    int Reset(PopupTopLeague& popup);
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

private:
    platform::Ref<PopupTopLeague> _popup;
    std::vector<ServerDatas::RecordPtr<ServerDatas::TopLeagueRankInfo>> _rankInfoList;
};
}
