// Guilds in the ledger.
#include "standin/server/books/Ledger.h"

using namespace platform;

namespace standin
{
namespace
{
constexpr int64_t KEPT_MESSAGES = 100;
constexpr int64_t KEPT_POSTS = 200;

template <class T>
std::vector<T> BooksIn(const std::vector<std::string>& rows)
{
    std::vector<T> books;
    for (const std::string& row : rows)
        game::FromNode(JsonNode::Parse(row, JsonNode::EmptyTexts::KEEP), books.emplace_back());
    return books;
}

// The callers ask for a single row; from more than one, only the first would be taken.
template <class T>
std::optional<T> OneIn(const std::vector<std::string>& rows)
{
    std::vector<T> books = BooksIn<T>(rows);
    return books.empty() ? std::nullopt : std::optional(std::move(books.front()));
}
}

void Ledger::Add(Guild& guild)
{
    // The empty row comes first because the books contain the id that it gets; Save then fills it.
    guild.id = _database.Number("INSERT INTO guilds DEFAULT VALUES RETURNING id");
    Save(guild);
}

void Ledger::Save(const Guild& guild)
{
    // Books that haven't changed are not written, so they don't add to Database::Changes. IS NOT
    // also holds against NULL, where <> would not. An unknown id changes nothing: only Add makes a
    // guild.
    _database.Run("UPDATE guilds SET books = ?2 WHERE id = ?1 AND books IS NOT ?2",
                  {guild.id, game::ToNode(guild).ToText()});
}

// Members still have the guild's id in their own books afterwards; clearing it is up to the
// caller.
void Ledger::Remove(const Guild& guild)
{
    _database.Run("DELETE FROM guilds WHERE id = ?", {guild.id});
    _database.Run("DELETE FROM guild_messages WHERE guild = ?", {guild.id});
    _database.Run("DELETE FROM posts WHERE guild = ?", {guild.id});
}

std::optional<Guild> Ledger::FindGuild(int64_t guild)
{
    return OneIn<Guild>(_database.Run("SELECT books FROM guilds WHERE id = ?", {guild}));
}

std::vector<Guild> Ledger::Guilds()
{
    return BooksIn<Guild>(_database.Run("SELECT books FROM guilds ORDER BY id"));
}

std::vector<Player> Ledger::MembersOf(int64_t guild)
{
    // Membership is kept only in the players' books, so it is looked up there.
    return BooksIn<Player>(_database.Run(
        "SELECT books FROM players WHERE json_extract(books, '$.guild') = ? ORDER BY id", {guild}));
}

// Ranks guilds by the sum of their members' stages: two members at 40 and 25 make 65. Of equal
// guilds the one with the lower id leads, and a guild without members doesn't appear.
std::vector<Ledger::Standing> Ledger::LeadingGuilds(int count)
{
    std::vector<Standing> leaders;
    for (const std::string& row :
         _database.Run("SELECT json_array(json_extract(books, '$.guild'), sum(stage)) FROM players"
                       " WHERE json_extract(books, '$.guild') > 0 GROUP BY json_extract(books, '$.guild')"
                       " ORDER BY sum(stage) DESC, json_extract(books, '$.guild') LIMIT ?",
                       {count}))
    {
        const JsonNode columns = JsonNode::Parse(row);
        leaders.push_back({.id = columns[0].Long(), .stage = columns[1].Long(), .guild = 0});
    }
    return leaders;
}

// ---- Messages

void Ledger::Save(const GuildMessage& message)
{
    // The cleanup after this finds the message at offset 100, the 101st newest, and deletes those
    // that are older still and had expired when the given message was created. With 100 messages
    // or fewer the inner query gives NULL, the comparison fails and all stay.
    _database.Run("INSERT OR REPLACE INTO guild_messages VALUES (?, ?, ?, ?)",
                  {message.guild, message.key, message.created, game::ToNode(message).ToText()});
    // Who seldom comes can still answer those that are open.
    _database.Run("DELETE FROM guild_messages WHERE guild = ?1 AND json_extract(books, '$.expires') <= ?3"
                  " AND created < (SELECT created FROM guild_messages WHERE guild = ?1 ORDER BY created DESC"
                  " LIMIT 1 OFFSET ?2)",
                  {message.guild, KEPT_MESSAGES, message.created});
}

std::optional<GuildMessage> Ledger::FindMessage(int64_t guild, std::string_view key)
{
    return OneIn<GuildMessage>(
        _database.Run("SELECT books FROM guild_messages WHERE guild = ? AND key = ?", {guild, key}));
}

std::vector<GuildMessage> Ledger::MessagesOf(int64_t guild)
{
    return BooksIn<GuildMessage>(
        _database.Run("SELECT books FROM guild_messages WHERE guild = ? ORDER BY created DESC", {guild}));
}

// ---- Posts

void Ledger::PostToGuild(int64_t guild, std::string_view message, std::string_view key)
{
    // An earlier post with the same key goes first, so that the posts hold a message only in its
    // latest state.
    if (!key.empty())
        _database.Run("DELETE FROM posts WHERE guild = ? AND json_extract(message, '$.message_key') = ?",
                      {guild, key});
    _database.Run("INSERT INTO posts (guild, message) VALUES (?, ?)", {guild, message});
    // The post at offset 200 goes together with all before it, which leaves the latest 200 of this
    // guild. With fewer there is no such row, and nothing is deleted.
    _database.Run("DELETE FROM posts WHERE guild = ?1 AND id <="
                  " (SELECT id FROM posts WHERE guild = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2)",
                  {guild, KEPT_POSTS});
}

std::vector<Ledger::Post> Ledger::PostsAfter(int64_t guild, int64_t postId)
{
    std::vector<Post> posts;
    for (const std::string& row :
         _database.Run("SELECT json_array(id, message) FROM posts WHERE guild = ? AND id > ? ORDER BY id",
                       {guild, postId}))
    {
        // The message was stored as text, so json_array() quotes it, and Text() gives it back as
        // it was.
        const JsonNode columns = JsonNode::Parse(row);
        posts.push_back({columns[0].Long(), columns[1].Text()});
    }
    return posts;
}

int64_t Ledger::LatestPost()
{
    // Counts over all guilds, which share one row of ids; 0 if there are no posts.
    return _database.Number("SELECT max(id) FROM posts");
}
}
