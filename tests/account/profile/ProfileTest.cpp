/*
 * Checks which name a profile yields, how it is shortened, and how the name and photo widgets
 * dress it. Of builds a profile from a few JSON fields; FillModel sets what the player himself
 * wears, which the widgets look up at SetUI.
 */
#include "account/friends/FriendInfo_Base.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "framework/ui/text/UIGradient.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillModel.h"

namespace game
{
using namespace platform;

namespace
{
class Profiles : public FreshStart
{
protected:
    // The id is 9 in each profile, which is why "9" is the name when no other is left, and why the
    // widgets take it for the player whose user_info has id 9.
    static ProfileHelper::Profile Of(const std::string& fields)
    {
        const auto profile = std::make_shared<ServerDatas::AdventureUserProfile>();
        profile->DecodeFromJson(JsonNode::ParseRelaxed("{id: 9, " + fields + "}"));
        return profile;
    }
};
}

TEST_F(Profiles, TheNameIsTheFirstThatThereIsAndFitsItsPlace)
{
    // With a limit of 12, 14 letters are cut to 12 and dots, while 13 stay whole. Nine Korean
    // syllables are cut to 8, so they count for more than Latin letters. "Bo Peep!" loses its
    // space and mark, and a name with nothing usable left becomes GUEST_NAME.
    const std::pair<const char*, const char*> CASES[]{
        {"nickname: Abcdefghijklmn", "Abcdefghijkl..."},
        {"nickname: Abcdefghijklm", "Abcdefghijklm"},
        {R"(nickname: "가나다라마바사아자")", "가나다라마바사아..."},
        {R"(nickname: none, name: "Bo Peep!")", "BoPeep"},
        {R"(name: "ㅇㅇ ♥")", "GUEST_NAME"},
        {"name: QEL_NONE_PROFILE_NAME", "9"},
        {"gender: 1", "9"},
    };
    for (const auto& [fields, name] : CASES)
        EXPECT_EQ(ProfileHelper::Name(Of(fields), 12), name);
    // The text for a missing profile is longer than the limit of 3 and still comes whole.
    EXPECT_EQ(ProfileHelper::Name(nullptr, 3), "UNKNOWN_USER_NAME");
    EXPECT_EQ(ProfileHelper::Name(QelAccount::FriendInfo_Base("1", "^_^", "", true, true)), "플레이어");
}

TEST_F(Profiles, TheWidgetsShowWhatThePlayerWearsNow)
{
    // The model's profile has the same id as the one handed over below, but another name. The
    // Korean label in the result shows that the model wins over "Stale".
    FillModel(
        R"(user_info: {id: 9}, adventure_user_profile: {nickname: "도토리", custom_ids: "10003,12005"})");
    ProfileName& name = Instantiate<ProfileName>("Prefab/Common/ProfileName");
    ProfilePhoto& photo = Instantiate<ProfilePhoto>("Prefab/Common/ProfilePhoto");
    const auto show = [&](const ProfileHelper::Profile& profile)
    {
        name.SetUI(profile);
        photo.SetUI(profile);
        const Gradient colors = name.GetUserName()->Get<UIGradient>()->gradient;
        const Sprite line = photo.GetObject().Find("IMG_Line")->Get<Picture>()->sprite;
        return Format("{0} {1} {2}", name.GetUserName()->GetObject().Name(), colors.keys.size(), line.Name());
    };
    EXPECT_EQ(show(Of("nickname: Stale")), "TXT_UserNameKor 3 PL_3");
    // Without a profile the same widgets go back to the plain look: one colour key and the first
    // line, with nothing left of the three keys before.
    EXPECT_EQ(show(nullptr), "TXT_UserNameEng 1 PL_1");
    EXPECT_TRUE(errors.empty());
}

TEST_F(Profiles, GoldIsReadOnGoldAndLeavesNoTrace)
{
    ProfileName& name = Instantiate<ProfileName>("Prefab/Common/ProfileName");
    // Refills the model and dresses the same widget again, so that what one item leaves behind
    // would show with the next.
    const auto edgeOf = [&name](const char* items)
    {
        FillModel(Format("user_info: {{id: 9}}, adventure_user_profile: {{nickname: Acorn, custom_ids: {0}}}",
                         items));
        name.SetUI(Of("nickname: Acorn"));
        return name.GetUserName()->style->outlineWidth;
    };
    EXPECT_GT(edgeOf("\"12002\""), 0);
    EXPECT_EQ(edgeOf("\"\""), 0);
    // Now the label has an edge of its own. Item 12002 has to leave its width at 4 instead of
    // putting its own in place.
    name.GetUserName()->style.Change(
        [](TextStyle& style)
        {
            style.outlineWidth = 4;
            style.outline = Color();
        });
    EXPECT_EQ(edgeOf("\"12002\""), 4);
}
}
