#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "server/statics/table/Audience.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A banner of the notice board.
struct NoticeData : StaticRow<NoticeData>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, campaign);
    COLUMN(int, enabled);           // Shown only if 1.
    COLUMN(std::string, image_url); // A path below the content server's root.
    COLUMN(int, type);              // An EType.
    COLUMN(std::string, type_val);  // A web notice's tag, or a whole address.
    COLUMN(int, order);
    COLUMN(std::string, market);
    COLUMN(std::string, include_country);
    COLUMN(std::string, exclude_country);
    COLUMN(std::string, start); // A date by the server's clock.
    COLUMN(std::string, end);
    COLUMN(int, min_lv); // Only players between these two stages see it.
    COLUMN(int, max_lv);
    COLUMN(std::string, min_ver);
    COLUMN(std::string, max_ver);

    // Kept here by the board once it has loaded it; a new table brings rows without one.
    mutable platform::Sprite BannerSprite = {};

    enum class EType
    {
        DEFAULT = -1,
        WEBVIEW_NOTICE,
        POPUP,
        SCENE,
        MARKET_APP,
        WEBVIEW,
    };
    enum class ETypeValue
    {
        POPUP_CASH_SHOP_RUBY,
        POPUP_CASH_SHOP_COIN,
        POPUP_CASH_SHOP_HEART,
        POPUP_SETTINGS,
        POPUP_SOCIAL_FRIEND,
        POPUP_SOCIAL_INVITE,
        POPUP_SOCIAL_NOTICE,
        POPUP_BONUS_SKILL,
        POPUP_MAIN_EVENT,
        POPUP_ROCKET_COLLECTION_EVENT,
        SCENE_LUCKY_BOX = 0,
        SCENE_CHARACTER_ROOM,
    };

    bool CheckAvailability(const Audience& client) const;

    // ---- Given by the interface, not used by the game
    // Whether the player is to see it now. Never with a date that can't be read.
    bool IsAvailable() const;

    std::string GetImageUrl() const { return AddServerUrl(image_url); }
    std::string GetUrl() const; // Empty if it isn't a web page.
    static std::string AddServerUrl(std::string_view path);
};
}
