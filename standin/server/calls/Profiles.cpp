// Names, pictures and age.
#include "framework/core/text/QELExtension.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

constexpr int HIGHEST_AGE = 200;
constexpr int LONGEST_NAME = 30; // The login platform has longer ones than this game lets its players choose.

std::string NameIn(const Call& call, const char* parameter)
{
    return game::QELExtension::OneLine(call.Text(parameter), LONGEST_NAME);
}

// What others may see.
JsonNode PublicProfile(const Player& player)
{
    const Player::Profile& profile = player.profile;
    return Record({{"id", player.id},
                   {"name", player.Name()},
                   {"nickname", profile.nickname},
                   {"custom_ids", ListOf(std::views::values(profile.decorations))},
                   {"img_url", profile.showsPicture ? profile.picture : ""},
                   {"img_visible", profile.showsPicture ? 1 : 0}});
}

void ShowOther(Call& call, const Player& player)
{
    call.AnswerInSet("adventure_user_profile_set", std::to_string(player.id), PublicProfile(player));
}

void ShowOthers(Call& call)
{
    for (const std::string& id : call.List("user_ids"))
        if (const auto player = call.books.ledger.Find(ParseNumber<int64_t>(id).value_or(0)))
            ShowOther(call, *player);
}

// What the login platform knows of him.
void Update(Call& call)
{
    Player::Profile& profile = call.Me().profile;
    profile.name = NameIn(call, "name");
    profile.picture = call.Text("img_url");
    profile.secondPicture = call.Text("img_url_ex");
    profile.showsPicture = call.Number("img_visible") == 1;
    profile.gender = call.Number("gender");
    profile.etc = call.Text("etc");
    profile.flag = call.Number("flag");
    ShowProfile(call);
}

void UpdateAndRename(Call& call)
{
    Update(call);
    Rename(call);
}

void SetAge(Call& call)
{
    Player::Profile& profile = call.Me().profile;
    profile.age = call.Number("age", 0, HIGHEST_AGE);
    profile.birthday = call.Text("birthday");
    profile.ageTold = call.now.time;
    ShowProfile(call);
}

const Handlers PROFILES{
    {USERPROFILE, ShowProfile},         {APROFILE, ShowProfile},
    {APROFILE_MULTI, ShowOthers},       {USERPROFILE_UPDATE, Update},
    {APROFILE_UPDATE, UpdateAndRename}, {USERPROFILE_UPDATE_AGE, SetAge},
};
}

void ShowProfileOf(Call& call, int64_t playerId, const std::string& formerName)
{
    Player gone;
    gone.id = playerId;
    gone.profile.name = formerName;
    ShowOther(call, call.books.ledger.Find(playerId).value_or(gone));
}

void Rename(Call& call)
{
    Player::Profile& profile = call.Me().profile;
    profile.nickname = NameIn(call, "nickname");
    profile.showsPicture = call.Number("img_visible") == 1;
    ShowProfile(call);
}

void ShowProfile(Call& call)
{
    const Player::Profile& profile = call.Me().profile;
    JsonNode record = PublicProfile(call.Me());
    record.Set("img_url", profile.picture).Set("img_url_ex", profile.secondPicture);
    record.Set("gender", profile.gender).Set("etc", profile.etc).Set("flag", profile.flag);
    if (profile.ageTold != 0)
    {
        record.Set("age", profile.age).Set("birthday", profile.birthday);
        record.Set("age_updated", Moment::Utc(profile.ageTold).ToText());
    }
    call.Answer("adventure_user_profile", std::move(record));
}
}
