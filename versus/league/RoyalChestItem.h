#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/data/TimeSpan.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Subject.h"
#include "server/records/versus/RoyalChest.h"
#include "shell/features/RetryPause.h"

#include <functional>
#include <optional>

namespace platform
{
class Animator;
class Button;
class Label;
class Picture;
class Skeleton;
}

namespace game
{
class Effector;
class RoyalChestStateUI;

// One of the league's chests: it opens for a while, is filled by matches, and can then be emptied.
class RoyalChestItem final : public QelUI
{
public:
    using EType = ServerDatas::RoyalChest::EType;
    using ChestPtr = std::shared_ptr<ServerDatas::RoyalChest>;
    NAMED_MEMBER_ENUM(EStatus, int, NotReady, Timer, RoyalCount, RewardReady, Claimed);
    NAMED_MEMBER_ENUM(EAnimationKey, int, OBJ_QuestElement_idle1, OBJ_QuestElement_Complete,
                      OBJ_QuestElement_idle2);

    // NotReady where there is no chest.
    static EStatus StatusOf(const ServerDatas::RoyalChest* chest, EType type);
    // Until a chest has opened, by the server's clock.
    static platform::TimeSpan TimeToOpen(const ServerDatas::RoyalChest& chest, EType type);
    static std::string TimerText(platform::TimeSpan left); // Minutes and seconds, as "75:09".

    EStatus GetStatus() const { return StatusOf(ChestData.get(), ChestType); }
    void UpdateView();
    void UpdateTimer(); // Called once a second.
    std::optional<platform::TimeSpan> GetRemainTime() const;
    void OnClickSkip();
    void OnClickReward();
    bool ObjChestDataIsDefault() const;
    platform::Routine CO_PlayUpdateChestCnt(std::function<void()> inCallback);
    void PlayAnimation(EAnimationKey inAnimationKey);

    EType ChestType = EType::silver;
    EStatus Status = EStatus::NotReady;
    ChestPtr ChestData;
    // The server has answered a skip or a claim.
    platform::Subject<EType> OnClickChestItem;

private:
    void ShowLook(EStatus before);
    void SendSkip(int price);
    platform::Routine CO_PlayCompleteAnim();
    void ShowRewardPopup() const;

    bool _isRequest = false;  // The server is being asked whether the chest has opened.
    bool _isAskedFor = false; // He wants the reward, but the server hasn't told yet that it is full.
    RetryPause _pause;

    platform::Ref<Effector> Effector;
    platform::Ref<platform::Label> TXT_ChestCount;
    platform::Ref<platform::Picture> IMG_State;
    std::vector<platform::Sprite> SPR_BoxState; // Not started, emptied.
    platform::Ref<platform::Button> BTN_ChestReward;
    platform::Ref<platform::Button> BTN_TimeSkip;
    platform::Ref<platform::Skeleton> SKEL_Box;
    platform::Ref<RoyalChestStateUI> OBJ_ChestStateUI;
    platform::Ref<platform::Animator> _animator; // Moves the badge.
};
}
