/*
 * Presses the buttons of the guild's popup in a lobby with a fake game server, and checks what is
 * sent and what is shown afterwards. The fixture fills in guild 5 with the player, user 7, as its
 * master and two more members, then opens the popup. A test sets server.answer before it presses
 * anything, and lets frames pass so that the answer can take effect.
 */
#include "guild/members/PopupFamilyInfo.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "server/records/guild/FamilyInfo.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
class PopupFamilyInfoTest : public InLobby
{
protected:
    using Texts = std::vector<std::string>;

    PopupFamilyInfoTest()
    {
        FillModel(R"(family_info: {id: "5", name: Owls, level: "1"}, family_member_info_list: [
            {user_id: "7", family_info_id: "5", member_type: MASTER, current_stage: "90"},
            {user_id: "8", family_info_id: "5", member_type: MEMBER, current_stage: "80"},
            {user_id: "9", family_info_id: "5", member_type: MEMBER, current_stage: "70"}])");
        PopupManager::Instance().Show<PopupFamilyInfo>({}, {},
                                                       QELCommon::Hash(PopupFamilyInfo::KEY_JOIN, false));
        Frames(60);
    }

    // Null once the popup is closed. Press and Rows go through it unchecked, so they need it open.
    static PopupFamilyInfo* Popup() { return PopupManager::Instance().GetPopup<PopupFamilyInfo>(); }
    static void Press(std::string_view name)
    {
        Popup()->GetObject().FindBelow(name)->Get<platform::Button>()->Click();
    }
    // One button for each member, in the order of the list, so an index here is a row.
    static std::vector<platform::Button*> Rows()
    {
        return Popup()->GetObject().FindBelow("_familyInfoScrollView")->GetAllInChildren<platform::Button>();
    }
    // Leaves out what else the popup asks for, such as the list of members, so that a test can
    // name the exact changes.
    Texts Changes() const
    {
        Texts changes;
        for (const auto& call : server.calls)
        {
            if (call.method == EServerMethod::FAMILYMANAGEMENT_KICKOUT_FAMILY_MEMBER ||
                call.method == EServerMethod::FAMILYMANAGEMENT_CHANGE_MEMBER_TYPE)
                changes.push_back(call.ToText());
        }
        return changes;
    }
};

// The list has moved up by then.
TEST_F(PopupFamilyInfoTest, ASecondTapExpelsNobodyElse)
{
    ASSERT_EQ(Rows().size(), 3U);
    // Whenever the members are asked for, 8 is already gone. Row 1 is 8 until then and 9
    // afterwards.
    server.answer = [](const FakeGameServer::Call& call)
    {
        return call.method == EServerMethod::FAMILYINFO_GET_MY_FAMILY_MEMBER
                   ? R"({"family_member_info_list": [{"user_id": "7", "family_info_id": "5", "member_type": "MASTER"},
                                                     {"user_id": "9", "family_info_id": "5", "member_type": "MEMBER"}]})"
                   : "{}";
    };
    Rows()[1]->Click();
    Press("BTN_Benish");
    Press("BTN_Benish");
    Frames(30);
    // The first two taps come before the answer, this one after it, when 9 has moved up into the
    // row that was chosen. Of the three taps one call may result, and it must name 8.
    Press("BTN_Benish");
    Frames(30);
    EXPECT_THAT(Changes(),
                testing::ElementsAre("familymanagement/kickout/family/member user_id=7 family_info_id=5 "
                                     "kicked_user_id=8"));
    EXPECT_EQ(Rows().size(), 2U);
}

TEST_F(PopupFamilyInfoTest, LeavingThatFailsKeepsTheGuild)
{
    server.answer = [](const FakeGameServer::Call&) { return FakeGameServer::Failure(301); };
    Press("BTN_Leave");
    Frames(60);
    // The question whether he is sure has to be on top. With any other popup there, the cast
    // throws and the test fails.
    dynamic_cast<PopupSimple&>(*PopupManager::Instance().topPopup()).OnYes();
    Frames(120);
    EXPECT_TRUE(ServerModel::Instance().family_info()->hasFamily());
    EXPECT_EQ(Popup(), nullptr);
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupSimple))); // He is told.
}

TEST_F(PopupFamilyInfoTest, WhatWouldFillTheScreenKeepsToItsPlace)
{
    PopupManager::Instance().Clear();
    // Six line feeds make seven lines of each text. In the raw string they are still escapes,
    // which the decoder turns into line feeds.
    FillModel(R"(family_info: {id: "5", name: "Tall\n\n\n\n\n\nOwls", desc: "Hoot\n\n\n\n\n\n!"})");
    PopupManager::Instance().Show<PopupFamilyInfo>({}, {}, QELCommon::Hash(PopupFamilyInfo::KEY_JOIN, false));
    Frames(60);
    for (const char* name : {"TXT_FamName", "TXT_FamDesc"})
    {
        const auto& label = *Popup()->GetObject().FindBelow(name)->Get<platform::Label>();
        // The height the text asks for, against the height its label has.
        EXPECT_LE(label.PreferredHeight(), platform::UiRect::On(label.GetObject()).Size().y) << name;
    }
}
}
}
