/*
 * Turns one piece of news into a moving banner. Show looks up the player, fills in text, colours
 * and photo, places the view at the start of its way and starts a routine that picks the movement
 * by type. When that routine ends it hides the view, which also marks it as free for the next
 * news. Meanwhile _data and _hasPaused tell the owner what is on the bar and when a knock-out
 * makes room.
 */
#include "versus/hud/news/BlitzMarqueeTextView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/hud/Portrait.h"
#include "versus/match/BlitzManager.h"

#include <cmath>
#include <optional>

namespace game
{
using platform::Color;
using platform::Ease;
using platform::Routine;
using platform::Seconds;
using platform::Tween;
using ProjectExtensions::Locale;

FIELDS(BlitzMarqueeTextView, TXT_Marquee, Photo, IMG_Profile)
TEMPLATE(BlitzMarqueeTextView, "Prefab/InGame/UI/Blitz/BlitzMarqueeTextView")

namespace
{
constexpr float SCREEN_WIDTH = 720;
constexpr float FAST = 1200; // units a second
constexpr float SLOW = 540;

struct Colors
{
    Color text;
    Color outline;
};

// None for a test, which keeps those of the news before it.
constexpr std::optional<Colors> ColorsOf(IGBlitzMarqueeText::Type type)
{
    using Type = IGBlitzMarqueeText::Type;
    switch (type)
    {
    case Type::RANKING:
        return Colors{Color::Of255(0, 240, 255), Color::Of255(0, 70, 156)};
    case Type::ATTACK:
        return Colors{Color::Of255(0, 255, 96), Color::Of255(43, 94, 3)};
    case Type::KO:
        return Colors{Color::Of255(252, 255, 0), Color::Of255(241, 0, 0)};
    default:
        return std::nullopt;
    }
}
}

// ---- What it says

std::string BlitzMarqueeTextView::GetMessage(const Data& news, const ProfileData& profile)
{
    switch (news.type)
    {
    case Type::RANKING:
        return Locale("ROYAL_NEWS_RANKING", BlitzManager::Instance().GetMyRanking());
    case Type::ATTACK:
        return Locale("ROYAL_NEWS_ATTACK", profile.Name);
    case Type::KO:
        return Locale("ROYAL_NEWS_KO", profile.Name, news.value);
    default:
        return "MARQUEE!!";
    }
}

void BlitzMarqueeTextView::UpdateView(const ProfileData& profile)
{
    TXT_Marquee->text = GetMessage(_data, profile);
    if (const auto colors = ColorsOf(_data.type))
        TXT_Marquee->style.Change(
            [&colors](platform::TextStyle& style)
            {
                style.color = colors->text;
                style.outline = colors->outline;
            });
    // A reused view may still have the photo of its last news, so this switches it off as well as
    // on.
    const bool hasPhoto = _data.type == Type::ATTACK || _data.type == Type::KO;
    Photo->SetActive(hasPhoto);
    if (hasPhoto)
        ShowPortrait(*IMG_Profile, profile);
}

// ---- How it moves

bool BlitzMarqueeTextView::Show(const Data& news, bool isFollowed)
{
    const ProfileData* profile = BlitzManager::Instance().TryGetProfileData(news.id);
    // A ranking needs a known profile too, though its text doesn't use it. Only a test goes on
    // without one.
    if (!profile && news.type != Type::TEST)
        return false;
    _data = news;
    // Must be cleared on reuse: a pause left from the last knock-out would let the one that
    // follows in at once.
    _hasPaused = false;
    UpdateView(profile ? *profile : ProfileData::None);
    Tween::Kill(GetObject()); // The news before it may have been cut off on their way.
    GetObject().SetPosition({SCREEN_WIDTH, 0});
    GetObject().SetScale(1);
    GetObject().SetActive(true);
    StartRoutine(Co_Show(isFollowed));
    return true;
}

Routine BlitzMarqueeTextView::Co_Show(bool isFollowed)
{
    if (_data.type == Type::ATTACK)
        co_await Co_ShowAttack();
    else if (_data.type == Type::KO)
        co_await Co_ShowKo(isFollowed);
    else
        co_await Co_MoveTo(OutOfSight(), SLOW);
    StopShow();
}

Routine BlitzMarqueeTextView::Co_ShowAttack()
{
    // An attack pops up in place instead of sliding in: 0.08 s to grow, 0.04 s to settle and 0.5 s
    // at rest, 0.62 s in all.
    GetObject().SetPosition({});
    GetObject().SetScale(0.7f);
    co_await Tween::Scale(GetObject(), 1.2f, 0.08f).SetEase(Ease::LINEAR);
    co_await Tween::Scale(GetObject(), 1, 0.04f).SetEase(Ease::LINEAR);
    co_await Seconds(0.5f);
}

Routine BlitzMarqueeTextView::Co_ShowKo(bool isFollowed)
{
    co_await Co_MoveTo(0, FAST);
    // The way in from 720 to 0 takes 0.6 s. A followed knock-out reports its pause 0.3 s later and
    // rests another 0.2 s while the next one is already coming; one without a follower rests for 2
    // s.
    co_await Seconds(isFollowed ? 0.3f : 2);
    _hasPaused = true;
    if (isFollowed)
        co_await Seconds(0.2f);
    co_await Co_MoveTo(OutOfSight(), FAST);
}

Routine BlitzMarqueeTextView::Co_MoveTo(float x, float speed)
{
    // The time comes from the distance, so that wide and narrow banners move equally fast: 720
    // units at FAST take 0.6 s.
    const float distance = std::abs(GetObject().Position().x - x);
    co_await Tween::LocalMove(GetObject(), {x, 0}, distance / speed).SetEase(Ease::LINEAR);
}

float BlitzMarqueeTextView::OutOfSight() const
{
    // Depends on the width, which changes with the text: a banner 400 wide goes to -600.
    return -1.5f * platform::UiRect::On(GetObject()).Width();
}
}
