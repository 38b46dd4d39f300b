#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/ui/rewards/RewardData.h"

namespace platform
{
class Animator;
class Button;
class Label;
class Picture;
class Skeleton;
class UiRect;
}

namespace game
{
// One of the attendance's boxes. Nobody knows what it holds before it is opened.
class AttendanceTableViewCell final : public QELBehaviour
{
public:
    platform::Button& Box() const { return *BTN_Box; }
    void Open(const RewardData& reward);

    void OnCreated() override;

private:
    void Describe();
    void OnBoxEvent(std::string_view name);

    platform::Ref<platform::Button> BTN_Box;
    platform::Ref<platform::Skeleton> ANI_Box;
    platform::Ref<platform::Animator> ANI_Item;
    platform::Ref<platform::Object> OBJ_Received;
    platform::Ref<platform::Object> OBJ_AttrText; // The name and count of what is no item.
    platform::Ref<platform::Picture> IMG_Reward;
    platform::Ref<platform::UiRect> IMG_NameBG;
    platform::Ref<platform::Label> TXT_RewardName;
    platform::Ref<platform::Label> TXT_Attr;
    platform::Ref<platform::Label> TXT_AttrValue;
    RewardData _reward;
};
}
