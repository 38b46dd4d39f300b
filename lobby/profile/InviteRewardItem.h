#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "server/statics/events/EventReward.h"

namespace platform
{
class Animator;
class Label;
class Picture;
}

namespace game
{
// What so many invitations earn.
class InviteRewardItem final : public QELBehaviour
{
public:
    enum class EState
    {
        None,
        Current, // The player works towards it.
        Rewarded,
    };
    // Its clips: far off, becoming the current one, being it, being stamped, stamped.
    NAMED_MEMBER_ENUM(EAnim, int, InviteRewardItem_idle1, InviteRewardItem_Start, InviteRewardItem_idle2,
                      InviteRewardItem_Complete, InviteRewardItem_idle3);
    using Row = ServerStatics::RowPtr<ServerStatics::EventReward>;

    void SetRewardData(const Row& row) { _staticData = row; }
    void SetState(EState state) { _state = state; }
    const Row& StaticData() const { return _staticData; } // May be null.
    EState State() const { return _state; }

    void PlayAnim(EAnim anim);
    void UpdateView();
    void EndAnimation_Complete() { UpdateView(); }

private:
    platform::Ref<platform::Picture> IMG_RewardIcon;
    platform::Ref<platform::Label> TXT_RewardIcon;
    platform::Ref<platform::Label> TXT_RewardCondition;
    platform::Ref<platform::Label> TXT_Limit;
    platform::Ref<platform::Picture> IMG_NormalBg;
    platform::Ref<platform::Picture> IMG_Dimmed;
    platform::Ref<platform::Picture> IMG_CompleteStamp; // The clips show it.
    platform::Ref<platform::Animator> ANIM_Controller;

    EState _state = EState::None;
    Row _staticData;
};
}
