#pragma once

#include "platform/net/LocalServer.h"
#include "server/api/wire/RequestForm.h"
#include "standin/server/books/Books.h"
#include "standin/server/promotions/PromotionTables.h"

namespace standin
{
// Where the maker's apps tell each other what a player has done. The app that is promoted says what is
// complete, and the one that has sent him there pays, once: this game by mail.
class PromotionServer
{
public:
    using Request = platform::LocalServer::Request;
    using Response = platform::LocalServer::Response;

    explicit PromotionServer(Books& books) : _books(books) {}

    static bool IsMeant(const Request& request);
    Response Answer(const Request& request);

private:
    using Promotion = Player::Promotion;

    // A call as one app makes it for one player.
    struct Call
    {
        std::string name;
        platform::HttpForm parameters;
        std::string language{};
        int64_t app = 0;

        std::string Text(std::string_view parameter) const;
        std::vector<std::string> List(std::string_view parameter) const;
        // An entry of a list that goes along with another.
        int64_t Number(std::string_view list, size_t place) const;
    };

    platform::JsonNode Run(const Call& call);
    void Begin(const Call& call, Player& player);
    void Promise(Player& player, int64_t xpromo, int type);
    void Change(const Call& call, Player& player);
    void Complete(Player& player, Promotion& promotion);
    std::string GoodsFor(const Promotion& promotion) const;
    platform::JsonNode PromotionsOf(const Player& player, int64_t app) const;

    Books& _books;
    const PromotionTables _tables;
};
}
