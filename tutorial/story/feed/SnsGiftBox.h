#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class SnsEpisodeScrollVeiw;

// A gift on the way through an episode, where a comment waits. A tap tells how far it is to it.
class SnsGiftBox final : public QelUI
{
public:
    // `step` is its place among the episode's stages, from 1 on.
    void SetUI(int step, bool isPassed, SnsEpisodeScrollVeiw& list);
    void BallonVisible(bool isVisible);
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Object> IMG_Ballon;
    platform::Ref<platform::Label> TXT_GiftStage;
    platform::Ref<platform::Picture> IMG_Gift;
    std::vector<platform::Sprite> _giftSpirtes; // A passed gift, and one that is still ahead.
    platform::Ref<SnsEpisodeScrollVeiw> _list;
};
}
