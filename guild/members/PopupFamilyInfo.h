#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "guild/model/MemberRights.h"
#include "platform/draw/pictures/Sprite.h"
#include "server/records/base/RecordPtr.h"

namespace platform
{
class Label;
class Picture;
class UiRect;
}

namespace game
{
namespace ServerDatas
{
struct FamilyInfo;
}
class FamilyInfoScrollView;

// A guild and its members. Who looks at another one may join it; of his own, he may leave it, and its leaders
// manage it.
class PopupFamilyInfo final : public QelPopup
{
public:
    using Member = ServerDatas::RecordPtr<ServerDatas::FamilyMemberInfo>;

    // ---- What it is given; "isOther" shows the guild of that id
    static constexpr std::string_view KEY_JOIN = "isJoin";
    static constexpr std::string_view KEY_OTHER = "isOther";
    static constexpr std::string_view HASH_KEY_FAMILY_ID = "HASH_KEY_FAMILY_ID";

    // Fetches that guild behind a cover, and shows it if it is there. The caller hears of the end before
    // that, unless he is gone.
    static void ShowOther(platform::Behaviour& caller, const std::string& guildId,
                          const std::function<void()>& ended = {});

    // ---- From the model, after a change
    void UpdateData();
    void UpdateView();

    int64_t FamilyId() const;
    bool isMyFamily() const { return _isMyFamily; }
    const std::vector<Member>& memberInfoList() const { return _memberInfoList; }

    // ---- The menu of a member, beside his row
    void OnBenishSwitch(const platform::UiRect& row, const ServerDatas::FamilyMemberInfo& member);
    void CloseMemberMenu();

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    bool CheckEnableJoin(bool isNotice) const;
    void UpdateUI();
    void OnJoin();
    void OnJoinRefused();
    void OnClickLeave();
    void Leave();
    void OnClickEdit();
    void OnBenish();
    void OnGrade(ServerDatas::FamilyMemberInfo::EMemberType type);
    int64_t TakeSelectedMember();
    void Refresh();

    platform::Ref<platform::Label> TXT_FamName;
    platform::Ref<platform::Label> TXT_FamDesc;
    platform::Ref<platform::Label> TXT_MemberCount;
    platform::Ref<platform::Label> TXT_FamLevel;
    platform::Ref<platform::Label> TXT_ReqStage;
    platform::Ref<platform::Label> TXT_JoinType;
    platform::Ref<platform::Label> TXT_FamCP;
    platform::Ref<platform::Label> TXT_FamScore;
    platform::Ref<platform::Picture> IMG_FamBadge;
    platform::Ref<platform::Picture> IMG_Lock;
    platform::Ref<platform::Picture> IMG_Join;
    std::vector<platform::Sprite> _spriteJoinBtn;   // For who can't join, and for who can.
    std::vector<platform::Sprite> _spriteLockIcons; // For a closed guild, and for an open one.
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Leave;
    platform::Ref<platform::Button> BTN_Edit;
    platform::Ref<platform::Button> BTN_Join;
    platform::Ref<platform::Button> BTN_BG; // Lies around the rows, and closes the menu.
    platform::Ref<platform::Object> IMG_ActionButonBG;
    platform::Ref<platform::UiRect> RTS_ActionButton;
    platform::Ref<platform::Button> BTN_Benish;
    platform::Ref<platform::Button> BTN_UpGrade;
    platform::Ref<platform::Button> BTN_DownGrade;
    platform::Ref<FamilyInfoScrollView> _familyInfoScrollView;

    ServerDatas::RecordPtr<ServerDatas::FamilyInfo> _info;
    std::vector<Member> _memberInfoList;
    bool _isMyFamily = false;
    std::string _selectedMember; // The member whose menu is open.
};
}
