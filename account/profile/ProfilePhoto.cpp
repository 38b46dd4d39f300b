/*
 * Puts a player's photo, frame and frame animation together. SetUI starts the photo's loading,
 * sets the frame at once and leaves the animation to a task that waits for the object to be
 * active. The frame's number is kept in _preNum, so that OnEnabled can start the animation again
 * whenever the object is shown.
 */
#include "account/profile/ProfilePhoto.h"

#include "account/profile/EquipedCustomItem.h"
#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Picture.h"

namespace game
{
using ProfileHelper::GetProfileSprite;

FIELDS(ProfilePhoto, IMG_Profile, IMG_Mask, IMG_Line, ANI_Line)

namespace
{
constexpr int PLAIN_LINE = 1;
constexpr float LONGEST_WAIT = 3; // In seconds, for the object to be shown.
}

void ProfilePhoto::SetUI(const ProfileHelper::Profile& inProfile, bool isForcePhoto)
{
    const ProfileHelper::Profile profile = ProfileHelper::Freshest(inProfile);
    const int line = ProfileHelper::Equipment(profile).GetProfileLineNum();
    ProfileHelper::OnLoadThumbnailImage(IMG_Profile.Get(), profile, {}, {}, isForcePhoto);
    const platform::Sprite frame = GetProfileSprite(platform::Format("PL_{0}", line));
    // A frame number without a picture of its own gets the plain frame.
    IMG_Line->sprite = frame ? frame : GetProfileSprite(platform::Format("PL_{0}", PLAIN_LINE));
    Co_PlayAnimation(this, line);
    _preNum = line;
}

void ProfilePhoto::OnFirstFrame()
{
    Get<platform::Picture>()->sprite = GetProfileSprite("ProfileBG");
    IMG_Mask->sprite = GetProfileSprite("ProfileMask");
}

// However large a template has made it, the photo is round.
void ProfilePhoto::OnLateFrame()
{
    // A mask 120 wide gets a radius of 60.
    IMG_Mask->Get<platform::Mask>()->radius = IMG_Mask->Size().x / 2;
}

platform::Task<> ProfilePhoto::Co_PlayAnimation(platform::Ref<ProfilePhoto> photo, int line)
{
    // The object may be destroyed between two frames, so the reference is tested before each use.
    // If it stays hidden for three seconds the task gives up, and OnEnabled plays the line later.
    for (float waited = 0; photo && waited < LONGEST_WAIT; waited += platform::Time::Delta())
    {
        if (photo->GetObject().IsActive())
            co_return photo->PlayLine(line);
        co_await platform::NextFrame();
    }
}

void ProfilePhoto::PlayLine(int line)
{
    if (ANI_Line)
        ANI_Line->PlayAnimation(line > PLAIN_LINE ? "Profile_idle1" : "Profile");
}
}
