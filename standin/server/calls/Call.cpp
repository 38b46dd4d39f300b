/*
 * Reads the parameters of one call, finds the player who asked and writes into the answer. The
 * other readers go through Text and refuse what doesn't fit, so that handlers get values in the
 * form they asked for. Me looks the player up at the first need, checks him and passes him to
 * Become, which keeps him for the rest of the call; spending and rewards then change that kept
 * player. Sets and the reward list are added to, because the calls of a batch share one answer.
 */
#include "standin/server/calls/Call.h"

#include "framework/core/text/StringHelper.h"
#include "standin/server/calls/Prizes.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
constexpr size_t LONGEST_TEXT = 32 << 10;
}

// ---- What was asked

std::string Call::Text(std::string_view name) const
{
    const std::string* text = FindField(_request.parameters, name);
    if (!text)
        return {};
    Require(text->size() <= LONGEST_TEXT, std::string(name) + " is too long");
    return *text;
}

std::string Call::RequiredText(std::string_view name) const
{
    std::string text = Text(name);
    Require(!text.empty(), std::string(name) + " is missing");
    return text;
}

std::vector<std::string> Call::List(std::string_view name) const
{
    const std::string text = Text(name);
    std::vector<std::string> list;
    for (const std::string_view entry : game::StringHelper::Split(text, ','))
        if (!entry.empty())
            list.emplace_back(entry);
    return list;
}

int64_t Call::Number(std::string_view name, int64_t least, int64_t most) const
{
    // What can't be read becomes least - 1, which the range check then refuses. So least must be
    // above the smallest int64_t, or this would overflow.
    const int64_t number = ParseNumber<int64_t>(Text(name)).value_or(least - 1);
    Require(number >= least && number <= most, Format("{0} is no number from {1} to {2}", name, least, most));
    return number;
}

bool Call::Flag(std::string_view name) const
{
    const std::optional<bool> flag = ParseBool(Text(name));
    Require(flag.has_value(), std::string(name) + " is neither true nor false");
    return *flag;
}

JsonNode Call::Json(std::string_view name) const
{
    const std::string text = Text(name);
    std::optional<JsonNode> json = text.empty() ? JsonNode() : JsonNode::TryParse(text);
    Require(json.has_value(), std::string(name) + " is no JSON");
    return std::move(*json);
}

// ---- Who asked

Player& Call::Me(std::string_view parameter)
{
    // Once he is known, the parameter no longer matters.
    if (_me)
        return *_me;
    std::optional<Player> player = books.Open(ParseNumber<int64_t>(Text(parameter)).value_or(0));
    // These checks come before Become, so that a player who is refused isn't noted as the last one
    // on this device.
    Require(player.has_value(), "nobody has that " + std::string(parameter), Refusal::UNKNOWN_PLAYER);
    Require(player->status != Player::BANNED, "he is banned", Refusal::BANNED);
    Require(IsOnHisDevice(*player), "he has signed in elsewhere", Refusal::OTHER_DEVICE);
    return Become(std::move(*player));
}

Player& Call::Become(Player player)
{
    // The id is read before the move. `_me` is set before SendMissed, so that Me() returns him
    // there without another lookup. None of Me's checks are made here.
    books.lastOnDevice[_request.deviceId] = player.id;
    _me = std::move(player);
    Prizes::SendMissed(*this);
    return *_me;
}

void Call::SpendCoins(int64_t count)
{
    // Comes first, so that old prices are reported before a lack of coins.
    RequirePresentPrices();
    Require(Me().coins >= count, "too few coins", Refusal::TOO_FEW_COINS);
    Me().coins -= count;
}

void Call::RequirePresentPrices() const
{
    Require(books.upToDate.contains(_request.deviceId), "he may have read another price",
            Refusal::OLD_PRICES);
}

// The game never asks a guest to move his account, so he is at home wherever his login works.
bool Call::IsOnHisDevice(const Player& player) const
{
    if (player.deviceId == _request.deviceId)
        return true;
    return std::ranges::count(books.ledger.LoginsOf(player.id), Ledger::Login::GUEST,
                              &Ledger::Login::platform) > 0;
}

// ---- The answer

JsonNode& Call::Component(const std::string& key, JsonNode empty)
{
    if (!_answer.Has(key))
        _answer.Set(key, std::move(empty));
    return *_answer.Find(key);
}

void Call::AnswerInSet(const std::string& key, std::string id, JsonNode record)
{
    Component(key, JsonNode::Object()).Set(std::move(id), std::move(record));
}

bool Call::Reward(const std::string& goods)
{
    const std::string granted = books.Grant(Me(), goods);
    // Made even if nothing was granted, so the answer has the list either way.
    JsonNode& rewards = Component("reward_list", JsonNode::Array());
    if (!granted.empty())
        rewards.Add(Record({{"item_ids", granted}, {"reason", _request.name}}));
    ShowGoods(*this);
    return !granted.empty();
}
}
