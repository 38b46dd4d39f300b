#include "standin/people/GuildLife.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "realtime/chat/EChatMsgID.h"
#include "server/statics/guild/FamilyLevel.h"
#include "server/statics/service/ESystem.h"
#include "standin/people/People.h"
#include "standin/server/books/Books.h"

#include <algorithm>

using namespace platform;
namespace Kind = game::EChatMsgID;

namespace standin
{
namespace
{
using enum Player::Membership::Rank;

constexpr int64_t TIME_BETWEEN_LOOKS = 5 * Moment::SECOND;
// After a break of the server, so much of their life is made up for.
constexpr int64_t DEEDS_MADE_UP_FOR = Moment::DAY;
constexpr int64_t TALKS_MADE_UP_FOR = 5 * Moment::HOUR;
constexpr int64_t TIME_BETWEEN_TALKS = 12 * Moment::MINUTE;
constexpr int64_t TIME_TO_TYPE_LINE = 15 * Moment::SECOND;
constexpr int64_t TIME_TO_DECIDE = 25 * Moment::SECOND;
constexpr int64_t TIME_TO_NOTICE = 6 * Moment::SECOND;
constexpr int64_t TIME_BETWEEN_VISITS = 60 * Moment::SECOND;
constexpr int64_t AGE_OF_GUILDS = 60 * Moment::DAY;
constexpr int64_t HOUR_OF_WAKING = 7;
constexpr int64_t HOUR_OF_SLEEPING = 23;
constexpr uint64_t TIME_AWAKE = (HOUR_OF_SLEEPING - HOUR_OF_WAKING) * Moment::HOUR;
constexpr uint64_t PERCENT_WHO_ATTEND = 85;
constexpr uint64_t CLEARS_A_WEEK = 3;

bool HasKorean(std::string_view text)
{
    return std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xEA && byte <= 0xED; });
}
}

void GuildLife::Advance()
{
    const int64_t now = _books.now.time;
    if (now / TIME_BETWEEN_LOOKS == _lookedAt / TIME_BETWEEN_LOOKS)
        return;
    _lookedAt = now;
    if (!_isSettled && !HasPlayers())
        return;
    _books.ledger.Transact(
        [&]
        {
            if (!std::exchange(_isSettled, true))
                Settle();
            for (const Guild& guild : _books.ledger.Guilds())
            {
                std::vector<Player> people = _books.ledger.MembersOf(guild.id);
                const bool hasPlayers =
                    std::erase_if(people, [](const Player& one) { return !one.IsMadeUp(); }) > 0;
                if (!people.empty())
                    LiveUntilNow(guild, people);
                if (hasPlayers || guild.kind == Guild::CLOSED)
                    React(guild, people);
            }
        });
}

bool GuildLife::IsAround(const Player& person, int64_t hour)
{
    constexpr uint64_t PERCENT_AROUND = 60;
    return Fate(person.id, hour) % 100 < PERCENT_AROUND;
}

// Life begins with the first player. Before him, the clock may not even be set.
bool GuildLife::HasPlayers() const
{
    return _books.ledger.PlayerCount() > std::ranges::count_if(People(), &Person::Plays);
}

void GuildLife::Let(int64_t personId, const std::function<void(Player&)>& deed)
{
    std::optional<Player> person = _books.ledger.Find(personId);
    if (!person)
        return;
    try
    {
        deed(*person);
        _books.ledger.Save(*person);
    }
    catch (const Refusal& refusal)
    {
        Log::Info(Format("{0} can't do that: {1}", person->ShownName(), refusal.what()));
    }
}

// Writes the line as the game does. What begins like the name of an emoji is one.
void GuildLife::Say(const Player& person, std::string_view text)
{
    const std::string id = std::to_string(person.id);
    const std::string time = std::to_string(_books.now.time);
    // Of two lines with the same key the game shows one.
    const std::string key = Format("{0}|{1}|{2}", id, time, ++_linesSaid);
    const int kind = text.starts_with("emoji") ? Kind::EMOJI_MESAAGE : Kind::GEN_MESSAGE;
    JsonNode line = JsonNode::Object();
    line.Set("key", key).Set("sender_id", id).Set("sender_name", person.ShownName());
    line.Set("created", time).Set("m_id", std::to_string(kind)).Set("content", std::string(text));
    JsonNode post = JsonNode::Object();
    post.Set("user_id", id)
        .Set("name", person.ShownName())
        .Set("body", line.ToText())
        .Set("tm", _books.now.time);
    _books.ledger.PostToGuild(person.guild, post.ToText());
}

// ---- The guilds

void GuildLife::Settle()
{
    const std::vector<Guild> known = _books.ledger.Guilds();
    for (const Club& club : Clubs())
        if (std::ranges::count(known, club.name, &Guild::name) == 0)
            Found(club);
}

// The guild looks as if it had been there for long, and this week were as any other.
void GuildLife::Found(const Club& club)
{
    Guild guild;
    guild.name = club.name;
    guild.about = club.about;
    guild.badge = club.badge;
    guild.kind = club.isClosed ? Guild::CLOSED : Guild::OPEN;
    guild.neededStage = club.neededStage;
    guild.created = _books.now.time - AGE_OF_GUILDS;
    guild.level = club.level;
    _books.ledger.Add(guild);

    const auto join = [&](Player& person)
    {
        Require(person.guild == 0, "he is elsewhere");
        person.guild = guild.id;
        person.membership.joined = guild.created;
        if (person.profile.name == club.master)
            person.membership.rank = MASTER;
        else if (person.profile.name == club.subMaster)
            person.membership.rank = SUB_MASTER;
        const uint64_t fate = Fate(person.id, guild.id);
        _books.guilds.WeekOf(person) = {.points = static_cast<int64_t>(fate % 60),
                                        .stars = static_cast<int64_t>((fate >> 16) % 12)};
    };
    for (const Person& person : People())
        if (person.club == club.name)
            Let(_books.ledger.OwnerOf({Ledger::Login::HOST, std::string(person.hostId)}), join);
}

// ---- Each day

// What was done is written down with the time until which it was, so nothing happens twice.
void GuildLife::LiveUntilNow(Guild guild, const std::vector<Player>& people)
{
    const Moment present = _books.now;
    const int64_t since = std::max(guild.livedUntil, present.time - DEEDS_MADE_UP_FOR);
    std::vector<Deed> deeds;
    for (int64_t day = present.DayOf(since); day <= present.Today(); ++day)
    {
        PlanDay(day, people, deeds);
        if (guild.livedUntil != 0)
            PlanClears(day, people, deeds);
    }
    PlanTalks(std::max(since, present.time - TALKS_MADE_UP_FOR), guild, people, deeds);

    std::erase_if(deeds, [&](const Deed& deed) { return deed.time <= since || deed.time > present.time; });
    if (deeds.empty() && guild.livedUntil != 0)
        return;
    std::ranges::stable_sort(deeds, {}, &Deed::time);
    for (const Deed& deed : deeds)
    {
        _books.now.time = deed.time;
        deed.happen();
    }
    _books.now = present;
    guild = _books.guilds.Open(guild.id);
    guild.livedUntil = present.time;
    _books.ledger.Save(guild);
}

void GuildLife::PlanDay(int64_t day, const std::vector<Player>& people, std::vector<Deed>& deeds)
{
    const int64_t midnight = Moment::StartOf(day);
    const int64_t morning = midnight + HOUR_OF_WAKING * Moment::HOUR;
    for (const Player& person : people)
    {
        const uint64_t fate = Fate(person.id, day);
        const auto at = [&](int shift)
        { return morning + static_cast<int64_t>((fate >> shift) % TIME_AWAKE); };
        if (fate % 100 < PERCENT_WHO_ATTEND)
            deeds.push_back(
                {at(4), [this, id = person.id]
                 { Let(id, [this](Player& he) { _books.Grant(he, _books.guilds.Attend(he)); }); }});
        if (fate % people.size() == 0)
            deeds.push_back({at(12), [this, id = person.id]
                             { Let(id, [this](Player& he) { _books.guilds.AskForHearts(he); }); }});
        // The bag is gone at the next midnight. Shared at once, it is there at whatever hour a member plays.
        if (person.membership.rank == MASTER)
            deeds.push_back({midnight + TIME_TO_DECIDE,
                             [this, id = person.id] { Let(id, [this](Player& he) { ShareBag(he); }); }});
    }
}

void GuildLife::PlanClears(int64_t day, const std::vector<Player>& people, std::vector<Deed>& deeds)
{
    const int64_t morning = Moment::StartOf(day) + HOUR_OF_WAKING * Moment::HOUR;
    for (const Player& person : people)
        if (const uint64_t fate = Fate(person.id, -day); fate % 7 < CLEARS_A_WEEK)
            deeds.push_back({morning + static_cast<int64_t>((fate >> 8) % TIME_AWAKE),
                             [this, id = person.id] { Let(id, [this](Player& he) { ClearStage(he); }); }});
}

void GuildLife::ClearStage(Player& person)
{
    const int stage = person.stage;
    if (_books.tables.Find("stage", "stage_id", std::to_string(stage + 1)).IsNone())
        return; // He waits for new stages.
    person.SkipTo(stage + 1);
    person.stageReached = _books.now.time;
    _books.guilds.WeekOf(person).stars += person.results[std::to_string(stage)].stars;
    _books.guilds.TellOfClear(person, stage);
}

void GuildLife::ShareBag(const Player& person)
{
    if (const Guild::Bag bag = _books.guilds.BagOf(_books.guilds.Open(person.guild));
        bag.count > 0 && bag.shared == 0)
        _books.guilds.ShareBag(person);
}

// The talks follow each other in turn, so that none comes back soon.
void GuildLife::PlanTalks(int64_t since, const Guild& guild, const std::vector<Player>& people,
                          std::vector<Deed>& deeds)
{
    const auto club = std::ranges::find(Clubs(), std::string_view(guild.name), &Club::name);
    if (club == Clubs().end())
        return;
    const std::vector<Club::Talk> talks = club->Talks();
    for (int64_t number = since / TIME_BETWEEN_TALKS; number <= _books.now.time / TIME_BETWEEN_TALKS;
         ++number)
    {
        int64_t time = number * TIME_BETWEEN_TALKS +
                       static_cast<int64_t>(Fate(guild.id, number) % (TIME_BETWEEN_TALKS / 2));
        const int64_t hour = (time + Moment::ZONE) % Moment::DAY / Moment::HOUR;
        if (hour < HOUR_OF_WAKING || hour >= HOUR_OF_SLEEPING)
            continue;
        for (const Club::Line& line : talks[number % talks.size()])
        {
            time += TIME_TO_TYPE_LINE;
            const auto speaker = std::ranges::find(people, line.speaker, [](const Player& one)
                                                   { return std::string_view(one.profile.name); });
            if (speaker != people.end())
                deeds.push_back({time, [this, &who = *speaker, text = line.text] { Say(who, text); }});
        }
    }
}

// ---- Among players

void GuildLife::React(const Guild& guild, const std::vector<Player>& people)
{
    const bool isLed =
        std::ranges::any_of(people, [](const Player& one) { return one.membership.rank != MEMBER; });
    const Moment present = _books.now;
    for (const GuildMessage& message : _books.ledger.MessagesOf(guild.id))
    {
        if (message.expires <= guild.livedUntil) // It ran out before their eyes.
            continue;
        if (message.kind == Kind::MESSAGE_APPLY_MESSAGE && isLed && GoToAnswer(message, present))
            Decide(guild, message);
        else if (message.limit != 0 && _books.guilds.ReachesSender(message))
            for (std::optional open(message); open && GoToAnswer(*open, present) && Answer(*open, people);)
                open = _books.ledger.FindMessage(guild.id, message.key);
    }
    _books.now = present;
    Reply(guild, people);
    Visit(guild);
}

// Sets the clock to the time of the next answer. The server may have been away then, and the message may have
// run out since.
bool GuildLife::GoToAnswer(const GuildMessage& message, Moment present)
{
    _books.now.time = message.created + (std::ssize(message.answers) + 1) * TIME_TO_DECIDE;
    return _books.now.time <= present.time && !_books.guilds.IsOver(message);
}

bool GuildLife::HasPlace(const Guild& guild) const
{
    return std::ssize(_books.ledger.MembersOf(guild.id)) < _books.guilds.LevelOf(guild).max_member_cnt;
}

// They let everybody in for whom there is a place.
void GuildLife::Decide(const Guild& guild, const GuildMessage& application)
{
    const bool hasPlace = HasPlace(guild);
    Let(application.sender,
        [&](Player& player)
        {
            if (hasPlace)
                _books.guilds.Admit(guild, player);
            else
                _books.guilds.Reject(guild.id, player);
        });
}

// They answer one after the other. Where one of them has asked, they leave something to do for the players.
bool GuildLife::Answer(const GuildMessage& message, const std::vector<Player>& people)
{
    const int64_t given = std::ssize(message.answers);
    const bool isBag = message.kind == Kind::FAMILY_POCKET_MESSAGE;
    const bool isFromPlayer = std::ranges::count(people, message.sender, &Player::id) == 0;
    const int64_t most = isBag || isFromPlayer || message.limit < 0 ? message.limit : message.limit / 2;
    if (most >= 0 && given >= most)
        return false;
    const auto wantsTo = [&](const Player& one)
    {
        if (std::ranges::count(message.answers, one.id) > 0 || one.membership.joined > message.created)
            return false;
        return isBag ? _books.guilds.HasAttended(one, _books.now.Today() - 1) : one.id != message.sender;
    };
    std::vector<Player> willing;
    std::ranges::copy_if(people, std::back_inserter(willing), wantsTo);
    if (willing.empty())
        return false;
    const Player& helper = willing[Fate(message.created, given) % willing.size()];
    bool hasAnswered = false;
    const auto answer = [&](Player& he)
    {
        _books.Grant(he, _books.guilds.Answer(he, message));
        hasAnswered = true;
        if (message.kind == Kind::COME_TEXT_MESSAGE && given < 2)
            Say(he, Format(Greeting(HasKorean(he.profile.name), Fate(message.guild, message.created) + given),
                           message.senderName));
    };
    Let(helper.id, answer);
    return hasAnswered;
}

// Somebody answers the last line that a player has written, in his language.
void GuildLife::Reply(const Guild& guild, const std::vector<Player>& people)
{
    if (people.empty())
        return;
    int64_t& heard = _heardPosts[guild.id];
    JsonNode line;
    for (const Ledger::Post& post : _books.ledger.PostsAfter(guild.id, heard))
    {
        const JsonNode record = JsonNode::Parse(post.message, JsonNode::EmptyTexts::KEEP);
        if (record["tm"].Long() + TIME_TO_NOTICE > _books.now.time)
            break;
        heard = post.id;
        const bool isFresh = record["tm"].Long() + Moment::MINUTE > _books.now.time;
        const bool isFromPlayer = std::ranges::count(people, record["user_id"].Long(), &Player::id) == 0;
        if (record.Has("body") && isFresh && isFromPlayer)
            line = JsonNode::TryParse(record["body"].Text()).value_or(JsonNode());
    }
    const std::string text = line["content"].Text();
    if (text.empty())
        return;
    const bool isEmoji = line["m_id"].Int() == Kind::EMOJI_MESAAGE;
    const bool isKorean = HasKorean(text);
    std::vector<Player> speakers;
    std::ranges::copy_if(people, std::back_inserter(speakers), [&](const Player& one)
                         { return isEmoji || HasKorean(one.profile.name) == isKorean; });
    const uint64_t fate = Fate(guild.id, heard);
    const Player& speaker =
        (speakers.empty() ? people : speakers)[fate % std::max<size_t>(speakers.size(), 1)];
    Say(speaker, isEmoji ? text : standin::Reply(text, isKorean, fate >> 16));
}

// Who has founded a guild doesn't stay alone: those who have none yet drop in, each once. Those whose time
// has come while the server was away come late.
void GuildLife::Visit(const Guild& guild)
{
    if (std::ranges::count(Clubs(), std::string_view(guild.name), &Club::name) > 0)
        return;
    int64_t time = guild.created;
    for (const Person& person : People())
    {
        if (!person.club.empty() || person.stage < _books.tables.Number(game::ESystem::FAMILY_UNLOCK_LEVEL))
            continue;
        time += TIME_BETWEEN_VISITS;
        if (_books.now.time < time || !HasPlace(guild))
            return;
        Let(_books.ledger.OwnerOf({Ledger::Login::HOST, std::string(person.hostId)}),
            [&](Player& he)
            {
                const bool hasAsked = he.guildsAsked.contains(std::to_string(guild.id));
                if (he.guild != 0 || he.joinsFrom != 0 || hasAsked || he.stage < guild.neededStage)
                    return;
                if (guild.kind == Guild::CLOSED)
                    _books.guilds.Ask(guild, he);
                else
                    _books.guilds.Admit(guild, he);
                he.joinsFrom = 1; // He doesn't come a second time.
            });
    }
}
}
