#pragma once

#include "versus/hud/news/IGBlitzMarqueeText.h"

#include <string>

namespace platform
{
class Label;
class Picture;
}

namespace game
{
struct ProfileData;

// One piece of news on its way across the bar. It is hidden before and after, and can then be used again.
class BlitzMarqueeTextView final : public QelUI
{
public:
    using Data = IGBlitzMarqueeText::Data;
    using Type = IGBlitzMarqueeText::Type;

    // False, and nothing shows, if it is about somebody who isn't in the room. A knock-out that another one
    // follows makes room sooner.
    bool Show(const Data& news, bool isFollowed);
    void StopShow() { GetObject().SetActive(false); }

    const Data& data() const { return _data; }
    bool HasPaused() const { return _hasPaused; } // It is a knock-out, and about to leave.

private:
    static std::string GetMessage(const Data& news, const ProfileData& profile);
    void UpdateView(const ProfileData& profile);
    platform::Routine Co_Show(bool isFollowed);
    platform::Routine Co_ShowAttack();
    platform::Routine Co_ShowKo(bool isFollowed);
    platform::Routine Co_MoveTo(float x, float speed);
    float OutOfSight() const;

    platform::Ref<platform::Label> TXT_Marquee;
    platform::Ref<platform::Object> Photo;
    platform::Ref<platform::Picture> IMG_Profile;

    Data _data;
    bool _hasPaused = false;
};
}
