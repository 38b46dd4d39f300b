/*
 * Fills one row of a guild's member list. ResetData looks up the member by index and SetUI draws
 * him; as the place is taken from the index, the order of the popup's list is the ranking. A click
 * passes the row's rectangle and its member back to the popup, which needs a ResetData before it.
 */
#include "guild/members/FamilyInfoItemCell.h"

#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/members/MemberRank.h"
#include "guild/members/PopupFamilyInfo.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "shell/rank/RankPlace.h"

namespace game
{
FIELDS(FamilyInfoItemCell, TXT_FamMemberType, IMG_Crwon, TXT_Rank, IMG_Rank, TXT_CpCnt, TXT_StageCnt,
       IMG_InfoBG, IMG_CpBG, IMG_StageBG, IMG_Online, _profile, _profileName, _listBtn, _typeSprites,
       _ribbonSprites, _infoSprites, _subInfoSprites)

namespace
{
std::string CountOrZero(const std::string& count)
{
    // The counts arrive as text, and an empty one would leave its label blank.
    return QelExtensionMethod::IsNullOrEmpty(count) ? "0" : count;
}
}

void FamilyInfoItemCell::OnCreated()
{
    QELVerticalTableViewCell::OnCreated();
    // Reads _data at the click, so a row that has been filled anew reports the member it shows
    // now.
    _listBtn->Clicks().Subscribe(*this, [this](platform::Button*)
                                 { _popup->OnBenishSwitch(rectTransfrom(), *_data); });
}

void FamilyInfoItemCell::ResetData(PopupFamilyInfo& popup, int index)
{
    // An index beyond the list leaves the row as it was.
    if (index >= std::ssize(popup.memberInfoList()))
        return;
    _popup = &popup;
    _data = popup.memberInfoList()[index];
    // Places count from 1, so index 0 is the first place.
    SetUI(index + 1);
}

void FamilyInfoItemCell::SetUI(int place)
{
    constexpr int NAME_LENGTH = 8;
    // Picks the second picture for the player's own row and the first for others, so both lists
    // need two entries.
    const int look = _data->user_id() == PlayersOwnId() ? 1 : 0;
    IMG_InfoBG->sprite = _infoSprites.at(look);
    IMG_CpBG->sprite = _subInfoSprites.at(look);
    IMG_StageBG->sprite = _subInfoSprites.at(look);
    TXT_CpCnt->text = CountOrZero(_data->w_contrib());
    TXT_StageCnt->text = CountOrZero(_data->current_stage());

    RankPlace::Show(place, *TXT_Rank, *IMG_Rank, _ribbonSprites);
    // Borrows this row's label and pictures just for the call. The title begins at 42 behind a
    // crown and at 14 without one.
    MemberRank{.title = *TXT_FamMemberType,
               .crown = *IMG_Crwon,
               .crowns = _typeSprites,
               .behindCrown = 42,
               .alone = 14}
        .Show(*_data);

    // Members of another guild show no online mark, and the socket isn't even asked about them.
    IMG_Online->SetActive(_popup->isMyFamily() && WebsocketClient::Instance().IsOnlineId(
                                                      FamilyChatManager::FamilyTopic(), _data->user_id()));
    const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(_data->user_id());
    _profile->SetUI(profile, false);
    _profileName->SetUI(profile, NAME_LENGTH);
}
}
