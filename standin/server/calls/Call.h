#pragma once

#include "platform/net/HttpForm.h"
#include "standin/server/books/Books.h"

namespace standin
{
// One call while it is answered. What can't be read or afforded throws a Refusal.
class Call
{
public:
    struct Request
    {
        std::string name; // "stage/info"
        std::string deviceId;
        platform::HttpForm parameters;
        bool isInBatch = false;
    };

    // The calls of a batch write into the same answer.
    Call(Books& allBooks, Request request, platform::JsonNode& answer)
        : books(allBooks),
          tables(allBooks.tables),
          now(allBooks.now),
          _request(std::move(request)),
          _answer(answer)
    {
    }

    // ---- What was asked

    const Request& Asked() const { return _request; }
    std::string Text(std::string_view name) const; // Empty if it is absent.
    std::string RequiredText(std::string_view name) const;
    std::vector<std::string> List(std::string_view name) const;
    int64_t Number(std::string_view name, int64_t least = 0, int64_t most = INT32_MAX) const;
    bool Flag(std::string_view name) const;
    platform::JsonNode Json(std::string_view name) const; // None for the empty text.

    // ---- Who asked. What is changed of him is saved when the call ends.

    // The player whom that parameter names, unless he is banned or has moved to another device.
    Player& Me(std::string_view parameter = "user_id");
    // Called by those that find their player otherwise.
    Player& Become(Player player);
    // Refuses who may still read other prices than these tables have, and where he has too few.
    void SpendCoins(int64_t count);
    void RequirePresentPrices() const;
    const std::optional<Player>& Caller() const { return _me; }

    // ---- The answer, by the keys of the game's model

    void Answer(std::string key, platform::JsonNode value) { _answer.Set(std::move(key), std::move(value)); }
    void AnswerInSet(const std::string& key, std::string id, platform::JsonNode record);
    // Gives him the goods, and lists among the answer's rewards what he has got. False if that is nothing.
    bool Reward(const std::string& goods);

    Books& books;
    const Tables& tables;
    const Moment now;

private:
    bool IsOnHisDevice(const Player& player) const;
    platform::JsonNode& Component(const std::string& key, platform::JsonNode empty);

    Request _request;
    platform::JsonNode& _answer;
    std::optional<Player> _me;
};
}
