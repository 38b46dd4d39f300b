/*
 * Fills a banner with a knocked-out player's name, photo and a time, then plays it. Both forms of
 * Show turn the time into text and meet in ShowBanner, which sets texts and place at once but
 * leaves the start to the portrait's answer.
 */
#include "versus/hud/news/BlitzKoBonus.h"

#include "account/profile/ProfileHelper.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/Portrait.h"
#include "versus/match/BlitzManager.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(BlitzKoBonus, TR_KoBonus, IMG_Profile, TXT_Ko, TXT_Time, ANIM_KoBonus, SPRITE_DefaultProfile)

void BlitzKoBonus::Show(const ProfileData& loser, float seconds)
{
    // Keeps one decimal, so 3 is shown as 3.0; the form for whole seconds shows 3.
    ShowBanner(loser, platform::Format("{0:0.0}", seconds));
}

void BlitzKoBonus::Show(const std::string& loserId, int seconds)
{
    // Without a profile there is no name or photo to show, so no banner appears.
    if (const ProfileData* loser = BlitzManager::Instance().TryGetProfileData(loserId))
        ShowBanner(*loser, std::to_string(seconds));
}

// It starts once its picture is there, below the notice of the players left, or a lesson's, while that shows.
void BlitzKoBonus::ShowBanner(const ProfileData& loser, const std::string& time)
{
    constexpr float POS_Y_NORMAL = -200;
    constexpr float POS_Y_BELOW_NOTICE = -375;
    constexpr int LONGEST_NAME = 7;
    TXT_Ko->text = Locale("ROYAL_KO", ProfileHelper::ShortName(loser.Name, LONGEST_NAME));
    TXT_Time->text = Locale("ROYAL_KO_TIME", time);
    const IGBlitzTopUI* bar = BlitzBars::Instance().Top.Get();
    // A missing bar counts as no notice. The place is chosen once, so a notice that comes later
    // doesn't move the banner.
    const bool isBelowNotice = bar && bar->ShowsNotice();
    TR_KoBonus->SetPosition({0, isBelowNotice ? POS_Y_BELOW_NOTICE : POS_Y_NORMAL, 0});

    const auto settled = [this](bool hasPhoto)
    {
        // A missing photo changes only the picture; the banner plays in either case.
        if (!hasPhoto)
            IMG_Profile->sprite = SPRITE_DefaultProfile;
        Play();
    };
    // The answer may come after the banner is gone, and the callback uses `this`, hence the guard.
    ShowPortrait(*IMG_Profile, loser, platform::WhileAlive(this, settled));
}

void BlitzKoBonus::Play()
{
    ANIM_KoBonus->PlayAnimation("KoBonus");
}
}
