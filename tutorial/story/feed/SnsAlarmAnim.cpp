/*
 * Plays the letter that announces news and keeps at most one of it. Show reuses the current letter
 * or instantiates one, stores the callback and starts Co_Play, which picks one of two skeletons
 * and plays its "start" clip. The handlers from OnCreated do the rest: the clip's change event
 * hands control to the callback, and the end of the clip destroys the object. IsPlaying reads the
 * same global reference, which nothing here resets by hand, so it has to read as empty once the
 * letter is destroyed.
 */
#include "tutorial/story/feed/SnsAlarmAnim.h"

#include "assets/sound/SoundManager.h"
#include "platform/draw/PreloadPictures.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Task.h"
#include "tutorial/story/feed/FeedArt.h"
#include "tutorial/story/scene/PageCutscene.h"

namespace game
{
using platform::Ref;
using platform::Routine;
using platform::Skeleton;

FIELDS(SnsAlarmAnim, ANI_SnsAlarm_Open, ANI_SnsAlarm_Reward)
TEMPLATE(SnsAlarmAnim, "Prefab/Popup/PopupSnsEpisode/ANI_SnsAlarm")

namespace
{
platform::Global<Ref<SnsAlarmAnim>> currentAlarm;

// What comes next is fetched while the letter hides the screen, one thing after the other: the feed's first
// pictures, and the scene of a new episode.
platform::Task<> FetchFeed(bool isEpisode)
{
    for (const char* name : {"feed_background", "feed_post", "feed_cover"})
        co_await platform::Sprite::Load(std::string("Popups/Scenes/") + name).Texture().Preload();
    co_await AssetBundleManager::Instance().GetAssetBundleAsync(FeedArt::BundlePath());
    if (isEpisode)
        co_await PageCutscene::ReadAhead();
}
}

void SnsAlarmAnim::Show(std::function<void()> callback, bool isOpen)
{
    if (!*currentAlarm)
    {
        *currentAlarm = &platform::Instantiate<SnsAlarmAnim>();
        (*currentAlarm)->GetObject().SetName("[SNS_ALARM]");
    }
    SnsAlarmAnim& alarm = **currentAlarm;
    // A callback that still waits from an earlier Show is replaced here and will not run.
    alarm._isChangeCallback = std::move(callback);
    alarm.StartRoutine(alarm.Co_Play(isOpen));
}

bool SnsAlarmAnim::IsPlaying()
{
    return static_cast<bool>(*currentAlarm);
}

void SnsAlarmAnim::OnCreated()
{
    for (const Ref<Skeleton>& variant : {ANI_SnsAlarm_Open, ANI_SnsAlarm_Reward})
    {
        variant->Events().Subscribe(*this,
                                    [this](const platform::SkeletonEvent& event)
                                    {
                                        // The member is emptied before the call, so a repeated
                                        // event can't run the callback twice, and a Show from
                                        // inside it can store a new one that survives.
                                        if (event.name == SNS_ANIM_CHANGE_KEY && _isChangeCallback)
                                            std::exchange(_isChangeCallback, {})();
                                    });
        variant->Ends().Subscribe(*this, [this](const platform::SkeletonEnd&) { GetObject().Destroy(); });
    }
}

Routine SnsAlarmAnim::Co_Play(bool isOpen)
{
    Skeleton& letter = isOpen ? *ANI_SnsAlarm_Open : *ANI_SnsAlarm_Reward;
    ANI_SnsAlarm_Open->GetObject().SetActive(false);
    ANI_SnsAlarm_Reward->GetObject().SetActive(false);
    // Both variants stay inactive during this wait, so neither shows with pictures still to load.
    co_await PreloadPictures(letter.GetObject()); // The letter has to come whole.
    letter.GetObject().SetActive(true);
    SoundManager::Instance().Play(isOpen ? "sfx_cutscene_transition" : "sfx_comment_transition");
    letter.Play("start", false);
    // Not awaited: the routine ends here, and the clip doesn't wait for the fetching.
    FetchFeed(isOpen);
}
}
