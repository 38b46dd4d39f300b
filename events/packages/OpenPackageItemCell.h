/*
 * Declares the cell that OpenPackageScrollVeiw fills for each thing in its list; SetUI is the one
 * way in.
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
class ProfileName;
struct RewardData;

// One of the things in a package.
class OpenPackageItemCell final : public QELVerticalTableViewCell
{
public:
    void SetUI(const RewardData& item);

private:
    void ShowPicture(const RewardData& item);
    // Chooses between the count and the time limit, and never shows both.
    void ShowCount(const RewardData& item);
    // True for frames, balloons, badges and name styles that come as item rewards.
    static bool IsDecoration(const RewardData& item);

    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Label> TXT_Name;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Label> TXT_ItemSub;
    platform::Ref<platform::Label> TXT_LimitTime;
    platform::Ref<ProfileName> _profileName; // Shows how a name will look.
};
}
