/*
 * Shows a guild with its members, the player's own or another one, and starts what may be done
 * with it: joining, leaving, editing, expelling and changing ranks. UpdateData takes guild and
 * members from ServerModel and UpdateView draws what was taken, so the data has to be read first.
 * The actions go to the server, and a successful answer leads back to these two or closes the
 * popup. The member menu works on _selectedMember, which is set when the menu opens and emptied
 * when it closes.
 */
#include "guild/members/PopupFamilyInfo.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "guild/members/FamilyInfoScrollView.h"
#include "guild/members/JoinRule.h"
#include "guild/members/PopupFamilyEdit.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "server/records/guild/FamilyInfo.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using platform::Format;
using ProjectExtensions::Locale;
using QelExtensionMethod::ToLong;
using ServerDatas::FamilyInfo;
using EMemberType = ServerDatas::FamilyMemberInfo::EMemberType;

FIELDS(PopupFamilyInfo, TXT_FamName, TXT_FamDesc, TXT_MemberCount, TXT_FamLevel, TXT_ReqStage, TXT_JoinType,
       TXT_FamCP, TXT_FamScore, IMG_FamBadge, IMG_Lock, IMG_Join, _spriteJoinBtn, _spriteLockIcons, BTN_Close,
       BTN_Leave, BTN_Edit, BTN_Join, BTN_BG, IMG_ActionButonBG, RTS_ActionButton, BTN_Benish, BTN_UpGrade,
       BTN_DownGrade, _familyInfoScrollView)
TEMPLATE(PopupFamilyInfo, "Prefab/Popup/PopupFamilyInfo/PopupFamilyInfo")

void PopupFamilyInfo::ShowOther(platform::Behaviour& caller, const std::string& guildId,
                                const std::function<void()>& ended)
{
    const int64_t id = ToLong(guildId);
    // Takes its values by copy, because the answer may come after this call has returned. The bool
    // is not looked at: what the model holds decides below.
    const auto answered = [id, guildId, ended](bool)
    {
        if (ended)
            ended();
        // A guild without members counts as missing too. GetFamilyInfo drops the known members of
        // that guild before it asks, so a failed request can end here with the message.
        const bool isKnown = ServerModel::Instance().family_info_set().ContainsKey(guildId) &&
                             !FamilyHelper::GetSortedFamilyMemberList(id).empty();
        if (!isKnown)
            return PopupSimple::Confirm(Locale("FAMILY_INFO_EMPTY"));
        PopupManager::Instance().ShowUnlessOpen<PopupFamilyInfo>(
            {}, QELCommon::Hash(KEY_JOIN, true, KEY_OTHER, true, HASH_KEY_FAMILY_ID, guildId));
    };
    FamilyInfoUtil::GetOtherFamily(id, CoverCall(caller, answered));
}

// Joining and leaving exclude each other, and editing needs LeadsGuild() in a popup not opened for
// joining. These buttons are set here, and a later UpdateView does not touch them.
void PopupFamilyInfo::PrevOpen()
{
    QelPopup::PrevOpen();
    const bool isJoin = GetParam<bool>(KEY_JOIN);
    BTN_Join->GetObject().SetActive(isJoin);
    BTN_Leave->GetObject().SetActive(!isJoin);
    BTN_Edit->GetObject().SetActive(!isJoin && LeadsGuild());
    UpdateData();
    UpdateView();
}

// ---- What it shows

void PopupFamilyInfo::UpdateData()
{
    const ServerModel& model = ServerModel::Instance();
    _isMyFamily = !GetParam<bool>(KEY_OTHER);
    if (_isMyFamily)
    {
        _info = model.family_info();
        _memberInfoList = FamilyHelper::GetSortedFamilyInfoList();
    }
    else
    {
        const std::string id = _param->TextOf(HASH_KEY_FAMILY_ID);
        const auto known = model.family_info_set().Find(id);
        // An empty record takes the place of an unknown guild, so that UpdateView and FamilyId can
        // follow _info without a check.
        _info = known ? known : std::make_shared<FamilyInfo>();
        _memberInfoList = FamilyHelper::GetSortedFamilyMemberList(ToLong(id));
    }

    std::vector<std::string> ids;
    for (const Member& member : _memberInfoList)
        ids.push_back(member->user_id());
    // The rows wait for the profiles, while the labels of UpdateView do not. They are reset even
    // if loading failed, since the flag is ignored.
    const auto loaded = [this](bool) { _familyInfoScrollView->Reset(*this); };
    ServerModelCacheController::GetController().LoadProfileInfo(CoverCall(*this, loaded, 0), ids);
}

void PopupFamilyInfo::UpdateView()
{
    constexpr int LONGEST_INTRODUCTION = 80;
    // New data can move the rows, and an open menu would then stand beside the wrong one.
    CloseMemberMenu();
    const bool isClosed = _info->JoinType() == FamilyInfo::EFamilyJoinType::PRIVATE;
    TXT_FamName->text = _info->name();
    TXT_FamDesc->text = QELExtension::OneLine(_info->desc(), LONGEST_INTRODUCTION);
    // Closed takes entry 0 and open entry 1. at() throws if an entry is missing, so this list
    // needs two pictures, and so does _spriteJoinBtn.
    IMG_Lock->sprite = _spriteLockIcons.at(isClosed ? 0 : 1);
    TXT_JoinType->text = Locale(isClosed ? "FAMILY_MAKE_CLOSE" : "FAMILY_MAKE_OPEN");
    TXT_MemberCount->text = Format("{0}/{1}", _memberInfoList.size(), _info->MaxMemberCount());
    TXT_ReqStage->text = std::to_string(_info->ReqUserStage());
    TXT_FamLevel->text = std::to_string(_info->Level());
    // Groups thousands: 1234567 becomes 1,234,567, and 0 stays 0.
    TXT_FamCP->text = Format("{0:#,##0}", FamilyHelper::GetFamilyTotalWeeklyCP(_memberInfoList));
    TXT_FamScore->text = Format("{0:#,##0}", FamilyHelper::GetFamilyTotalStage(_memberInfoList));
    IMG_FamBadge->sprite = FamilyHelper::GetBadgeSprite(QelExtensionMethod::ToInt(_info->badge()));
    UpdateUI();
}

void PopupFamilyInfo::UpdateUI()
{
    IMG_Join->sprite = _spriteJoinBtn.at(CheckEnableJoin(false) ? 1 : 0);
}

int64_t PopupFamilyInfo::FamilyId() const
{
    return _info->FamilyInfoId();
}

void PopupFamilyInfo::Refresh()
{
    UpdateData();
    UpdateView();
}

// Buttons are told apart by their address. Promoting and demoting share OnGrade, which names the
// rank to end with, not a step up or down.
void PopupFamilyInfo::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
    else if (&button == BTN_Join.Get())
        OnJoin();
    else if (&button == BTN_Leave.Get())
        OnClickLeave();
    else if (&button == BTN_Edit.Get())
        OnClickEdit();
    else if (&button == BTN_BG.Get())
        CloseMemberMenu();
    else if (&button == BTN_Benish.Get())
        OnBenish();
    else if (&button == BTN_UpGrade.Get())
        OnGrade(EMemberType::SUB_MASTER);
    else if (&button == BTN_DownGrade.Get())
        OnGrade(EMemberType::MEMBER);
}

// ---- Joining and leaving

bool PopupFamilyInfo::CheckEnableJoin(bool isNotice) const
{
    // An empty text means that he may join. The number of members is as old as the last
    // UpdateData.
    const std::string obstacle = ObstacleToJoining(*_info, static_cast<int>(_memberInfoList.size()));
    if (isNotice && !obstacle.empty())
        PopupNoticeText::Toast(obstacle);
    return obstacle.empty();
}

void PopupFamilyInfo::OnJoin()
{
    if (!CheckEnableJoin(true))
        return;
    const auto joined = [this](bool success)
    {
        // The success flag alone does not tell how it ended. True without a guild means he has
        // applied; false with a guild means he is in one although a call failed, and is treated
        // like a join.
        const bool isMember = PlayerHasGuild();
        if (!success && !isMember)
            return OnJoinRefused();
        // Whoever has only applied would see nothing happen.
        if (!isMember)
            PopupManager::Instance().Reserve<PopupNoticeText>(
                {}, {}, QELCommon::Hash(PopupNoticeText::KEY_TEXT, Locale("FAMILY_JOIN_WATING")));
        Close();
        GuildPagePort::Current().ShowFirstTab();
    };
    FamilyInfoUtil::JoinFamily(*_info, CoverCall(*this, joined));
}

// The flags tell why. Otherwise another guild may have let him in since he looked.
void PopupFamilyInfo::OnJoinRefused()
{
    // Repeats the check with the new flags and without a toast. If nothing speaks against joining
    // even now, the page is loaded anew and the popup closes; otherwise it stays, and UpdateUI
    // sets the join picture from the new data.
    const auto refreshed = [this](bool success)
    {
        if (!success)
            return;
        if (CheckEnableJoin(false))
        {
            GuildPagePort::Current().LoadFamilyData({});
            return Close();
        }
        UpdateData();
        UpdateUI();
    };
    Server::Instance().userflag(request::Unseen(CoverCall(*this, refreshed)));
}

void PopupFamilyInfo::OnClickLeave()
{
    PopupSimple::Confirm({Locale("FAMILY_LEAVE_INFO"), EAlertPicture::Farewell},
                         platform::WhileAlive(this, [this] { Leave(); }));
}

void PopupFamilyInfo::Leave()
{
    const auto left = [this](bool success)
    {
        if (!success)
            PopupSimple::Alert({Locale("FAMILY_LEAVE_FAILED"), EAlertPicture::Trouble}, {}, {}, true);
        GuildPagePort::Current().ShowFirstTab();
        Close();
    };
    FamilyInfoUtil::LeaveFamily(CoverCall(*this, left));
}

// ---- Managing it

void PopupFamilyInfo::OnClickEdit()
{
    // Redrawing is enough here, because PopupFamilyEdit::OnSaved calls UpdateData itself after a
    // successful save.
    PopupManager::Instance().Show<PopupFamilyEdit>(
        {}, platform::WhileAlive(this, [this](const HashtablePtr&) { UpdateView(); }));
}

void PopupFamilyInfo::OnBenishSwitch(const platform::UiRect& row, const ServerDatas::FamilyMemberInfo& member)
{
    constexpr float WIDTH = 175;
    constexpr float BUTTON_HEIGHT = 62;
    constexpr float FRAME_HEIGHT = 51;
    const MemberRights rights = MemberRights::Over(member);
    // A tap on the member whose menu is open closes it, as does one on somebody over whom the
    // player has no rights.
    if (!_isMyFamily || rights.Count() == 0 || member.user_id() == _selectedMember)
        return CloseMemberMenu();
    _selectedMember = member.user_id();
    BTN_Benish->GetObject().SetActive(rights.mayExpel);
    BTN_UpGrade->GetObject().SetActive(rights.mayPromote);
    BTN_DownGrade->GetObject().SetActive(rights.mayDemote);
    IMG_ActionButonBG->SetActive(true);
    // One button's height for each right, plus the frame: two rights give 2 * 62 + 51 = 175, three
    // give 237.
    RTS_ActionButton->SetSize({WIDTH, static_cast<float>(rights.Count()) * BUTTON_HEIGHT + FRAME_HEIGHT});
    // The menu leaves his name free: the player has to see whom he is about to expel.
    constexpr float BESIDE_NAME = 140;
    const platform::Vec3 middle = _bg->WorldPosition();
    RTS_ActionButton->GetObject().SetWorldPosition(
        {middle.x + BESIDE_NAME, row.WorldArea().Center().y, middle.z});
}

void PopupFamilyInfo::CloseMemberMenu()
{
    _selectedMember.clear();
    IMG_ActionButonBG->SetActive(false);
}

// Closes his menu, so that a second tap finds nobody.
int64_t PopupFamilyInfo::TakeSelectedMember()
{
    // Read before closing, which empties the id. The callers take 0 for nobody and send nothing.
    const int64_t member = ToLong(_selectedMember);
    CloseMemberMenu();
    return member;
}

void PopupFamilyInfo::OnBenish()
{
    const int64_t member = TakeSelectedMember();
    if (member == 0)
        return;
    const auto expelled = [this](bool success)
    {
        // Unlike a change of rank, this needs a second request for the members before Refresh,
        // which could otherwise still find the expelled one.
        if (success)
            FamilyInfoUtil::GetAllFamilyMember(*_info, CoverCall(*this, [this](bool) { Refresh(); }, 0));
    };
    Server::Instance().familymanagement_kickout_family_member(CoverCall(*this, expelled, 0), FamilyId(),
                                                              member);
}

void PopupFamilyInfo::OnGrade(EMemberType type)
{
    const int64_t member = TakeSelectedMember();
    if (member == 0)
        return;
    const auto changed = [this](bool success)
    {
        if (success)
            Refresh(); // The answer has brought the members.
    };
    // Here the member stands before the guild, in the kickout call after it. Both are int64_t, so
    // the compiler would not notice a swap.
    Server::Instance().familymanagement_change_member_type(CoverCall(*this, changed, 0), member, FamilyId(),
                                                           static_cast<int>(type));
}
}
