/*
 * Answers the posts that apps send about one player's promotions. Answer opens the form, fills a
 * Call and has Run work on it inside one ledger transaction; a refusal thrown on the way becomes
 * an error answer. Run gives out the static tables without looking for a player. For other calls
 * it finds the player by platform id, lets Begin or Change alter his promotions, saves him and
 * returns those that concern the calling app. What an app may do depends on whether it is the
 * source or the destination in the promotion's row.
 */
#include "standin/server/promotions/PromotionServer.h"

#include "framework/core/text/StringHelper.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Numbers.h"
#include "platform/device/Log.h"
#include "server/records/mail/EMessageType.h"
#include "standin/server/calls/Records.h"
#include "xpromo/promos/PromoEnums.h"

using namespace platform;

namespace standin
{
namespace
{
using game::CrossPromotion::RequestType;
using game::CrossPromotion::Status;

constexpr int64_t THIS_GAME = 1;
constexpr int64_t REWARD_SHOWN = 999;
// Promotion ids are made of the player's id and a running number: player 12 gets 120001, then
// 120002. The ids of two players can't meet as long as each has at most 10,000.
constexpr int64_t IDS_PER_PLAYER = 10'000;

template <class E>
bool Is(int number, E value)
{
    return number == static_cast<int>(value);
}

// Text that doesn't parse counts as 0 instead of being refused.
int64_t WholeNumber(std::string_view text)
{
    return ParseNumber<int64_t>(text).value_or(0);
}
}

// The host needs only to contain "promotion.", so the "en.promotion." that Answer takes the
// language from passes too. Reception asks this to keep such posts apart from the game's own
// calls.
bool PromotionServer::IsMeant(const Request& request)
{
    return request.method == "POST" && request.headers.Get("Host").find("promotion.") != std::string::npos;
}

// ---- The wire

std::string PromotionServer::Call::Text(std::string_view parameter) const
{
    // A missing field and an empty one look the same to the caller.
    const std::string* text = FindField(parameters, parameter);
    return text ? *text : "";
}

std::vector<std::string> PromotionServer::Call::List(std::string_view parameter) const
{
    const std::string text = Text(parameter);
    std::vector<std::string> list;
    // A missing or empty field gives a list without items, so the loops in Begin and Change don't
    // run at all.
    if (!text.empty())
        for (const std::string_view item : game::StringHelper::Split(text, ','))
            list.emplace_back(item);
    return list;
}

int64_t PromotionServer::Call::Number(std::string_view list, size_t place) const
{
    const std::vector<std::string> items = List(list);
    // Lists go in step: entry i of `types` or `vals` belongs to entry i of the ids. Two ids with
    // only one type are refused when the loop comes to place 1.
    Require(place < items.size(), std::string(list) + " is too short");
    return WholeNumber(items[place]);
}

// An address is that of a call and its version: "/xpromo2entry/getStatics/v1.json".
PromotionServer::Response PromotionServer::Answer(const Request& request)
{
    // Made before the try, so that an error carries the server's time just as data does.
    JsonNode answer = Record({{"_stm", _books.now.time}});
    // The name is the last piece but one, "getStatics" in the example above. A path of a single
    // piece leaves it empty.
    const auto path = game::StringHelper::Split(request.path, '/');
    const std::string name(path.size() > 1 ? path[path.size() - 2] : "");
    try
    {
        std::optional<game::RequestForm::Content> form = game::RequestForm::Open(DecodeForm(request.body));
        Require(form.has_value(), "the form is damaged");
        Call call{.name = name, .parameters = std::move(form->parameters)};
        call.language = request.headers.Get("Host").find("en.promotion.") == std::string::npos ? "ko" : "en";
        call.app = WholeNumber(call.Text("app_id"));
        // "data" is set only once Run has returned. If it throws, the answer holds no data and
        // gets "error" below.
        _books.ledger.Transact([&] { answer.Set("data", Run(call)); });
    }
    catch (const Refusal& refusal)
    {
        Log::Info("The stand-in promotion server refuses " + name + ": " + refusal.what());
        answer.Set(
            "error",
            Record({{"code", static_cast<int>(refusal.code)}, {"msg", refusal.what()}, {"api", name}}));
    }
    Response response(answer.ToText());
    response.headers.Add("Content-Type", "application/json");
    return response;
}

JsonNode PromotionServer::Run(const Call& call)
{
    // This comes before the search for a player because it needs none. Versions that can't be read
    // count as an empty node.
    if (call.name == "getStatics")
        return _tables.News(JsonNode::TryParse(call.Text("static_versions")).value_or(JsonNode()),
                            call.language,
                            DateTime::FromUnixMilliseconds(static_cast<double>(_books.now.time)));

    Ledger& ledger = _books.ledger;
    // This is a local player, so what Begin and Change do to him reaches the ledger only through
    // Save below. A refusal halfway through a list therefore leaves none of its earlier entries
    // saved.
    std::optional<Player> player =
        _books.Open(ledger.OwnerOf({Ledger::Login::HOST, call.Text("platform_id")}));
    Require(player.has_value(), "nobody plays under that platform id", Refusal::UNKNOWN_PLAYER);
    if (call.name == "requestUserPromos")
        Begin(call, *player);
    else if (call.name != "getAllUserPromo" && call.name != "getUserPromos")
        Change(call, *player);
    // The two reading calls, getAllUserPromo and getUserPromos, pass through here as well and get
    // the same kind of answer as the changing ones.
    ledger.Save(*player);
    return Record({{"xpromo_set", Record({{"user_promo_set", PromotionsOf(*player, call.app)}})}});
}

// ---- Promotions

void PromotionServer::Begin(const Call& call, Player& player)
{
    const std::vector<std::string> wishes = call.List("xpromo_ids");
    for (size_t i = 0; i < wishes.size(); ++i)
    {
        const JsonNode& xpromo = _tables.Promotion(WholeNumber(wishes[i]));
        // Only the source app may begin a promotion. One wish that starts from another app refuses
        // the whole call.
        Require(xpromo["src_app_id"].Long() == call.app, "the app has no promotion " + wishes[i]);
        Promise(player, xpromo["id"].Long(), static_cast<int>(call.Number("types", i)));
    }
}

// The player gets each only once, however often he asks for it.
void PromotionServer::Promise(Player& player, int64_t xpromo, int type)
{
    // One that is running or complete stops a second of the same kind, without a refusal and
    // without taking over the new type. A cancelled one stays in the map and doesn't stand in the
    // way of a new start.
    for (const auto& [id, promotion] : player.promotions)
        if (promotion.xpromo == xpromo && !Is(promotion.status, Status::canceld))
            return;
    // Player 12 with two promotions gets 120003. This relies on promotions staying in the map,
    // cancelled ones too: after a removal, size + 1 could be an id in use, and the assignment
    // below would overwrite it.
    const int64_t id = player.id * IDS_PER_PLAYER + std::ssize(player.promotions) + 1;
    player.promotions[std::to_string(id)] = {.xpromo = xpromo,
                                             .type = type,
                                             .status = static_cast<int>(Status::progressing),
                                             .created = _books.now.time,
                                             .modified = _books.now.time};
}

void PromotionServer::Change(const Call& call, Player& player)
{
    const std::vector<std::string> ids = call.List("user_promo_ids");
    for (size_t i = 0; i < ids.size(); ++i)
    {
        const auto found = player.promotions.find(ids[i]);
        Require(found != player.promotions.end(), "he has no promotion " + ids[i]);
        Promotion& promotion = found->second;
        const JsonNode& xpromo = _tables.Promotion(promotion.xpromo);
        // The app's part is read from the promotion's row for each id, so one call may find the
        // app promoted in one promotion and paying in the next.
        const bool isPromoted = xpromo["dest_app_id"].Long() == call.app;
        const bool isPaying = xpromo["src_app_id"].Long() == call.app;
        const bool isRunning = Is(promotion.status, Status::progressing);
        // The time moves even if the promotion is no longer running and its status stays as it is.
        promotion.modified = _books.now.time;

        if (call.name == "requestCompleteUserPromos")
        {
            Require(isPromoted, "only the promoted app says what is complete");
            // Completing again is accepted but does nothing, which keeps the goods from being sent
            // twice.
            if (isRunning)
                Complete(player, promotion);
        }
        else if (call.name == "requestCancelUserPromos")
        {
            Require(isPromoted || isPaying, "the promotion is between others");
            // Either side may cancel, but what is complete stays complete.
            if (isRunning)
                promotion.status = static_cast<int>(Status::canceld);
        }
        else if (call.name == "updateUserPromoVals")
        {
            const int64_t value = call.Number("vals", i);
            // The value 999 is taken from the paying app alone, all other values from the promoted
            // app alone.
            Require(value == REWARD_SHOWN ? isPaying : isPromoted, "that is for the other app to say");
            promotion.value = value;
        }
        else if (call.name == "updateUserPromoTypes")
        {
            // GoodsFor reads the type at the moment of completion. A type set later is stored but
            // no longer changes what was paid.
            Require(isPaying, "that is for the other app to say");
            promotion.type = static_cast<int>(call.Number("types", i));
        }
        else
            throw Refusal(Refusal::BAD_REQUEST, "there is no such call");
    }
}

// Expects a promotion that is still running; Change checks that. If another app is the source,
// only the status changes here and no mail is sent.
void PromotionServer::Complete(Player& player, Promotion& promotion)
{
    promotion.status = static_cast<int>(Status::complete);
    if (_tables.Promotion(promotion.xpromo)["src_app_id"].Long() == THIS_GAME)
        player.Receive({.kind = static_cast<int>(game::EMessageType::ITEM),
                        .sent = _books.now.time,
                        .goods = GoodsFor(promotion),
                        .promotion = promotion.xpromo});
}

std::string PromotionServer::GoodsFor(const Promotion& promotion) const
{
    const JsonNode& offer = _tables.OfferOf(promotion.xpromo);
    const bool isOffer =
        Is(promotion.type, RequestType::SpOffer) || Is(promotion.type, RequestType::Change_Normal_To_SpOffer);
    // A type that asks for the special offer falls back to the plain reward if no offer belongs to
    // the promotion.
    if (isOffer && !offer.IsNone())
        return offer["reward_item_ids"].Text();
    const JsonNode& xpromo = _tables.Promotion(promotion.xpromo);
    // Any key other than "heart" pays coins, so "heart" with the value 5 gives five hearts and an
    // unknown key gives five coins.
    const auto kind =
        xpromo["reward_key"].Text() == "heart" ? game::ERewardType::HEART : game::ERewardType::COIN;
    return game::RewardData(kind, xpromo["reward_value"].Int()).GetRewardString();
}

// Those that the app has begun, and those that lead to it.
JsonNode PromotionServer::PromotionsOf(const Player& player, int64_t app) const
{
    JsonNode set = JsonNode::Object();
    for (const auto& [id, promotion] : player.promotions)
    {
        const JsonNode& xpromo = _tables.Promotion(promotion.xpromo);
        if (xpromo["src_app_id"].Long() != app && xpromo["dest_app_id"].Long() != app)
            continue;
        // The value is sent as text, while type and status stay numbers. Both times are written as
        // local ones, unlike the UTC dates in the tables.
        set.Set(id, Record({{"id", id},
                            {"promo_id", promotion.xpromo},
                            {"val", std::to_string(promotion.value)},
                            {"type", promotion.type},
                            {"status", promotion.status},
                            {"created", Moment::Local(promotion.created).ToText()},
                            {"modified", Moment::Local(promotion.modified).ToText()}}));
    }
    return set;
}
}
