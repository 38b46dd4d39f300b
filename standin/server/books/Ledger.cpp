/*
 * Stores players, their logins, keys, answers and reports in an SQLite file. A player's whole
 * state is JSON in the column books, from which Find rebuilds him; Save copies pid, stage and
 * reached out of it so that SQL can search and rank by them. Opening the ledger first creates the
 * tables that don't exist yet, and then adds the made-up people or moves them forward. Queries for
 * several columns pack them into one text per row with json_array.
 */
#include "standin/server/books/Ledger.h"

#include "platform/data/Files.h"
#include "standin/people/People.h"

using namespace platform;

namespace standin
{
namespace
{
constexpr int64_t KEPT_ANSWERS = 500;
constexpr int64_t KEPT_REPORTS = 10'000;
constexpr int64_t FIRST_PID = 50'000'000;

// Run at each start, so each statement has to leave an existing table or index alone.
// AUTOINCREMENT keeps the id of a removed player from being given again, as others may still name
// him in their friends or mail. SQLite uses an index on json_extract only for queries that repeat
// the same expression, as IdsOf does.
constexpr Database::Sql SCHEMA[] = {
    "CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY AUTOINCREMENT, pid TEXT UNIQUE,"
    " stage INTEGER, reached INTEGER, books TEXT)",
    "CREATE TABLE IF NOT EXISTS logins (platform TEXT, id TEXT, player INTEGER, PRIMARY KEY (platform, id))",
    "CREATE TABLE IF NOT EXISTS answers (request TEXT UNIQUE, answer TEXT)",
    "CREATE TABLE IF NOT EXISTS reports (time INTEGER, call TEXT, parameters TEXT)",
    "CREATE TABLE IF NOT EXISTS keys (key TEXT PRIMARY KEY, player INTEGER, expires INTEGER)",
    "CREATE TABLE IF NOT EXISTS posts (id INTEGER PRIMARY KEY AUTOINCREMENT, guild INTEGER, message TEXT)",
    "CREATE INDEX IF NOT EXISTS posts_by_guild ON posts (guild, id)",
    "CREATE TABLE IF NOT EXISTS guilds (id INTEGER PRIMARY KEY AUTOINCREMENT, books TEXT)",
    "CREATE INDEX IF NOT EXISTS players_by_guild ON players (json_extract(books, '$.guild'))",
    "CREATE INDEX IF NOT EXISTS players_by_status ON players (json_extract(books, '$.status'))",
    "CREATE TABLE IF NOT EXISTS guild_messages (guild INTEGER, key TEXT, created INTEGER, books TEXT,"
    " PRIMARY KEY (guild, key))",
};

std::string FileIn(const std::string& folder)
{
    // SQLite creates a missing file but not its folder, and the database is opened as soon as this
    // returns.
    Files::MakeFolder(folder);
    return folder + "/books.sqlite";
}
}

Ledger::Ledger(const std::string& folder) : _database(FileIn(folder))
{
    Transact(
        [this]
        {
            for (const Database::Sql table : SCHEMA)
                _database.Run(table);
            AddPeople();
        });
}

void Ledger::AddPeople()
{
    for (const Person& person : People())
    {
        const Login login{Login::HOST, std::string(person.hostId)};
        if (!person.Plays())
            continue;
        // For an unknown login OwnerOf gives 0, which no row has because ids start at 1. Find then
        // returns nothing, and he is added below.
        if (std::optional<Player> known = Find(OwnerOf(login)))
        {
            if (known->stage < person.stage) // The books are from a time when he hadn't got so far.
            {
                known->SkipTo(person.stage);
                Save(*known);
            }
            continue;
        }
        // His created stays 0, by which IsMadeUp knows him.
        Player player;
        player.profile.name = player.profile.nickname = person.name;
        player.profile.picture = person.PictureUrl();
        player.SkipTo(person.stage);
        Add(player);
        Link(login, player.id);
    }
}

// ---- Players

void Ledger::Add(Player& player)
{
    // The id is part of the books, so an empty row is inserted to get it before Save writes the
    // rest.
    player.id = _database.Number("INSERT INTO players DEFAULT VALUES RETURNING id");
    if (player.pid.empty())
        player.pid = std::to_string(FIRST_PID + player.id);
    Save(player);
}

void Ledger::Save(const Player& player)
{
    // Unlike <>, IS NOT also holds against the NULL in a row that Add has just inserted. Unchanged
    // books write nothing; the other columns needn't be compared because their values are in the
    // books too.
    _database.Run("UPDATE players SET pid = ?2, stage = ?3, reached = ?4, books = ?5"
                  " WHERE id = ?1 AND books IS NOT ?5",
                  {player.id, player.pid, player.stage, player.stageReached, game::ToNode(player).ToText()});
}

void Ledger::Remove(int64_t playerId)
{
    _database.Run("DELETE FROM players WHERE id = ?", {playerId});
    _database.Run("DELETE FROM logins WHERE player = ?", {playerId});
}

std::vector<int64_t> Ledger::IdsOf(Player::Status status)
{
    std::vector<int64_t> ids;
    for (const std::string& id :
         _database.Run("SELECT id FROM players WHERE json_extract(books, '$.status') = ?", {status}))
        ids.push_back(ParseNumber<int64_t>(id).value_or(0));
    return ids;
}

std::optional<Player> Ledger::Find(int64_t playerId)
{
    const auto rows = _database.Run("SELECT books FROM players WHERE id = ?", {playerId});
    if (rows.empty())
        return std::nullopt;
    Player player;
    game::FromNode(JsonNode::Parse(rows.front(), JsonNode::EmptyTexts::KEEP), player);
    return player;
}

int64_t Ledger::IdOfPid(std::string_view pid)
{
    return _database.Number("SELECT id FROM players WHERE pid = ?", {pid});
}

// ---- Logins

void Ledger::Link(const Login& login, int64_t playerId)
{
    // Platform and id are the primary key, so a login that belongs to somebody has to be unlinked
    // before it can go to another.
    _database.Run("INSERT INTO logins VALUES (?, ?, ?)", {login.platform, login.id, playerId});
}

void Ledger::Unlink(const Login& login)
{
    _database.Run("DELETE FROM logins WHERE platform = ? AND id = ?", {login.platform, login.id});
}

int64_t Ledger::OwnerOf(const Login& login)
{
    return _database.Number("SELECT player FROM logins WHERE platform = ? AND id = ?",
                            {login.platform, login.id});
}

std::vector<Ledger::Login> Ledger::LoginsOf(int64_t playerId)
{
    std::vector<Login> logins;
    for (const std::string& row : _database.Run(
             "SELECT json_array(platform, id) FROM logins WHERE player = ? ORDER BY rowid", {playerId}))
    {
        const JsonNode columns = JsonNode::Parse(row);
        logins.push_back({columns[0].Text(), columns[1].Text()});
    }
    return logins;
}

// ---- The ranking

std::vector<Ledger::Standing> Ledger::Leaders(int count)
{
    std::vector<Standing> leaders;
    for (const std::string& row :
         _database.Run("SELECT json_array(id, stage, json_extract(books, '$.guild')) FROM players"
                       " ORDER BY stage DESC, reached, id LIMIT ?",
                       {count}))
    {
        const JsonNode columns = JsonNode::Parse(row);
        leaders.push_back({columns[0].Long(), columns[1].Long(), columns[2].Long()});
    }
    return leaders;
}

int64_t Ledger::RankOf(const Player& player)
{
    // Rows compare column by column, and the minus turns the stages round, so this is the order of
    // Leaders. For stage 40 reached at 2000, somebody at stage 41 and somebody at stage 40 since
    // 1000 come before, which makes rank 3.
    return 1 + _database.Number("SELECT count(*) FROM players WHERE (-stage, reached, id) < (?, ?, ?)",
                                {-player.stage, player.stageReached, player.id});
}

int64_t Ledger::PlayerCount()
{
    return _database.Number("SELECT count(*) FROM players");
}

// ---- Keys

void Ledger::KeepKey(std::string_view key, int64_t playerId, int64_t expires, int64_t now)
{
    // A key ends at the very millisecond of its expires: it is deleted here from then on, and
    // OwnerOfKey no longer accepts it.
    _database.Run("DELETE FROM keys WHERE expires <= ?", {now});
    _database.Run("INSERT INTO keys VALUES (?, ?, ?)", {key, playerId, expires});
}

int64_t Ledger::OwnerOfKey(std::string_view key, int64_t now)
{
    return _database.Number("SELECT player FROM keys WHERE key = ? AND expires > ?", {key, now});
}

// ---- Answers and reports

void Ledger::KeepAnswer(std::string_view request, std::string_view answer)
{
    _database.Run("INSERT INTO answers VALUES (?, ?)", {request, answer});
    // After row 1200 all up to 700 go, which leaves 500. The newest row stays, so SQLite goes on
    // numbering upwards from it.
    _database.Run("DELETE FROM answers WHERE rowid <= last_insert_rowid() - ?", {KEPT_ANSWERS});
}

std::optional<std::string> Ledger::AnswerTo(std::string_view request)
{
    const auto rows = _database.Run("SELECT answer FROM answers WHERE request = ?", {request});
    return rows.empty() ? std::nullopt : std::optional(rows.front());
}

void Ledger::KeepReport(int64_t time, std::string_view call, std::string_view parameters)
{
    _database.Run("INSERT INTO reports VALUES (?, ?, ?)", {time, call, parameters});
    _database.Run("DELETE FROM reports WHERE rowid <= last_insert_rowid() - ?", {KEPT_REPORTS});
}
}
