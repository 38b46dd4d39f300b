/*
 * Declares the list cell that shows one boost; the list hands it a boost through ResetData, which
 * overwrites the tint, picture and texts together.
 */
#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
struct RoyalBoost;

// A boost in the list of all.
class RoyalBoostItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(const RoyalBoost& boost);

private:
    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Boost;
    platform::Ref<platform::Label> TXT_Grade;
    platform::Ref<platform::Label> TXT_Name;
    platform::Ref<platform::Label> TXT_Desc;
};
}
