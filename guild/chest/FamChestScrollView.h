#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

#include <string>
#include <vector>

namespace game
{
// The members who have brought stars, the most first.
class FamChestScrollView final : public QELVerticalTableView
{
public:
    struct Part
    {
        std::string userId;
        int stars = 0;
    };

    void Reset();

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<platform::Object> TXT_Empty;
    std::vector<Part> _parts;
};
}
