/*
 * Declares a vertical list of guilds, which Reset fills as a whole and ResetItem reads cell by
 * cell.
 */
#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"
#include "server/records/base/RecordPtr.h"

namespace game
{
namespace ServerDatas
{
struct FamilyInfo;
}

// Guilds to choose from.
class RecommendScrollView final : public QELVerticalTableView
{
public:
    using Guilds = std::vector<ServerDatas::RecordPtr<ServerDatas::FamilyInfo>>;

    void Reset(const Guilds& inFamilyDataList);

private:
    // The index is a position in _familyDataList and must be below its size, as at() throws
    // otherwise.
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    Guilds _familyDataList;
};
}
