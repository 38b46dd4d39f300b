/*
 * Shows one seat of the waiting room: empty, taken by somebody else, or the player's own. The seat
 * goes by _profile: an empty id marks an empty seat, and comparing the id with a new one tells
 * whether somebody else has sat down. Whatever has been set, the seat stays at scale 0 until
 * PlayAnimationCreate.
 */
#include "versus/screens/enroll/BlitzEnrollItem.h"

#include "account/profile/ProfileHelper.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "versus/hud/Portrait.h"
#include "versus/match/PlayersOwn.h"
#include "versus/screens/enroll/PopupBlitzReadyEmoji.h"

namespace game
{
using ServerDatas::AdventureUserProfile;

FIELDS(BlitzEnrollItem, TXT_PlayerName, IMG_Profile, IMG_Grade, IMG_Frame, IMG_NameBG, BTN_Profile, _animator,
       targetEffector, OBJ_Emoji, SPR_Frame, SPR_ProfileDefault)

void BlitzEnrollItem::OnCreated()
{
    targetEffector->GetObject().SetActive(false);
    GetObject().SetScale(0); // It comes up with PlayAnimationCreate.
    BTN_Profile->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickAttackTarget(); });
}

void BlitzEnrollItem::SetDefault()
{
    _profile = {};
    IMG_NameBG->SetActive(false);
    IMG_Grade->GetObject().SetActive(false);
    IMG_Frame->sprite = SPR_Frame.at(0);
    ShowPortrait(*IMG_Profile, _profile); // A photo may still be on its way.
    // Comes after ShowPortrait, so that the default picture is the one left standing.
    IMG_Profile->sprite = SPR_ProfileDefault;
}

void BlitzEnrollItem::SetPlayer(const ProfileData& profile)
{
    constexpr int LONGEST_NAME = 7;
    // Compared before _profile is overwritten. The container sets the taken seats again at each
    // update, and only a new arrival is to play the animation.
    const bool isNew = _profile.Id != profile.Id;
    const bool isMe = profile.Id == PlayersOwnId();
    _profile = profile;
    IMG_NameBG->SetActive(true);
    IMG_Frame->sprite = SPR_Frame.at(isMe ? 1 : 0);
    if (isNew)
        _animator->PlayAnimation("PopupBlitzReadyEnrollItem_userIn");

    const auto record = isMe ? ServerModel::Instance().adventure_user_profile()
                             : AdventureUserProfile::PaserToAdventureUserProfile(profile.Id, profile.Name,
                                                                                 profile.ImageUrl, {});
    TXT_PlayerName->text = ProfileHelper::Name(record, LONGEST_NAME);
    ShowPortrait(*IMG_Profile, profile);

    // The player's own grade doesn't come from the profile passed in. Below 1 the icon is hidden
    // and its sprite isn't looked up.
    const int grade = isMe ? PlayersOwnLeagueGrade() : profile.Grade;
    IMG_Grade->GetObject().SetActive(grade >= 1);
    if (grade >= 1)
        IMG_Grade->sprite = ServerDatas::RoyalRankingInfo::GetRoyalIcon(grade);
}

void BlitzEnrollItem::SetAttackTarget(bool isOn)
{
    // An unchanged mark ends here, so that a repeated target event doesn't start the sound and the
    // animation again.
    if (isOn == targetEffector->GetObject().IsActiveSelf())
        return;
    targetEffector->GetObject().SetActive(isOn);
    if (!isOn)
        return;
    SoundManager::Instance().Play("sfx_royal_targeting");
    targetEffector->PlayAnimation("EnemyListItem_target");
}

void BlitzEnrollItem::PlayAnimationCreate()
{
    GetObject().SetScale(1);
    _animator->PlayAnimation("PopupBlitzReadyEnrollItem_create");
}

void BlitzEnrollItem::OnClickAttackTarget()
{
    if (_profile.Id.empty())
        return;
    // He can't be his own target; the notice shows at the height of this seat.
    if (_profile.Id == PlayersOwnId())
        PopupNoticeText::ToastAt(ProjectExtensions::Locale("ROYAL_NOT_ONESELF"),
                                 GetObject().WorldPosition().y);
    else
        OnSelectAttackTarget(_profile.Id);
}
}
