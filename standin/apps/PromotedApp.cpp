/*
 * Talks to the promotion server in the name of one app. Load has to come first: it fetches the
 * tables and keeps the id and promotions by which Report picks its entries. Report then completes
 * what the player has reached and requests the app's own promotions that he doesn't have yet. Both
 * go through Call, which turns an unusable answer into an empty node.
 */
#include "standin/apps/PromotedApp.h"

#include "account/AccountManager.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Text.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Clock.h"
#include "server/api/wire/RequestForm.h"
#include "xpromo/promos/PromoEnums.h"
#include "xpromo/server/Request.h"

using namespace platform;

namespace standin
{
namespace
{
using namespace std::chrono_literals;
using game::CrossPromotion::Path;
using game::CrossPromotion::RequestType;
using game::CrossPromotion::Status;
using game::QelExtensionMethod::Join;

const JsonNode& RowWhere(const JsonNode& rows, std::string_view column, std::string_view value)
{
    // Static, because a reference to it is returned. Callers can read columns of a missing row
    // without a check of their own.
    static const JsonNode NONE;
    for (const JsonNode& row : rows.Items())
        if (row[column].Text() == value)
            return row;
    return NONE;
}

bool IsReached(const JsonNode& xpromo, int stage)
{
    // An "install" promotion is reached at any stage, even 0. Otherwise the value is the lowest
    // stage that counts: 3 is reached at 3 and 4, but not at 2.
    return xpromo["rqre_key"].Text() == "install" || stage >= xpromo["rqre_value"].Int();
}
}

Task<JsonNode> PromotedApp::Call(std::string name, Parameters parameters) const
{
    game::RequestForm::Content content;
    content.dummy = Clock::Current().UtcTicks();
    content.deviceId = _package;
    content.parameters = std::move(parameters);
    // The first request of Load goes out with 0 here, as the id is only learned from its answer.
    content.parameters.emplace_back("app_id", std::to_string(_id));
    if (const auto* user = game::AccountManager::Instance().UserInfo())
        content.parameters.emplace_back("platform_id", user->Id());

    const std::string url = game::CrossPromotion::Request::URL() + name + "/v1.json";
    const HttpAnswer answer =
        co_await HttpClient::Send(HttpRequest::Post(url, game::RequestForm::Seal(content, 0), 15s));
    const auto node = JsonNode::TryParse(answer.body);
    // Text that isn't JSON and an answer with an "error" member both end as an empty node.
    co_return node && !node->Has("error") ? (*node)["data"] : JsonNode();
}

Task<bool> PromotedApp::Load()
{
    const JsonNode tables = co_await Call("getStatics", {});
    const JsonNode& app = RowWhere(tables["app"]["data"], "packageId", _package);
    // If the tables or the app's row are missing, the id becomes 0, which is what Load reports as
    // failure.
    _id = app["id"].Int();
    // Kept in a member, since the tables themselves go when Load ends and Report needs the
    // promotions later.
    _xpromos = tables["xpromo"]["data"];
    // An app named "puzzle" is looked up as "XP_APPNAME_PUZZLE".
    _name =
        RowWhere(tables["ui_text"]["data"], "id", "XP_APPNAME_" + ToUpper(app["name"].Text()))["text"].Text();
    // The picture is the banner of the first promotion that leads to this app.
    _picture = RowWhere(_xpromos, "dest_app_id", app["id"].Text())["banner_url"].Text();
    co_return _id != 0;
}

Task<bool> PromotedApp::Report(int stage)
{
    const JsonNode answer = co_await Call("getAllUserPromo", {});
    // Only a missing list makes the result false; the answers to the two requests below aren't
    // looked at.
    if (!answer.IsObject())
        co_return false;
    const JsonNode& promotions = answer["xpromo_set"]["user_promo_set"];
    if (const std::string completed = Completed(promotions, stage); !completed.empty())
        co_await Call("requestCompleteUserPromos", {{"user_promo_ids", completed}});
    if (Parameters own = OwnPromotions(promotions); !own.empty())
        co_await Call("requestUserPromos", std::move(own));
    co_return true;
}

std::string PromotedApp::Completed(const JsonNode& promotions, int stage) const
{
    std::vector<std::string> ids;
    for (const auto& [id, promotion] : promotions.Members())
    {
        // The player's entry names its promotion by "promo_id", while the key of the entry is what
        // the server is sent. Entry "71" for promotion 5 is therefore completed as "71".
        const JsonNode& xpromo = RowWhere(_xpromos, "id", promotion["promo_id"].Text());
        // Has to lead to this app, be reached and still be in progress, so finished entries aren't
        // sent again.
        if (xpromo["dest_app_id"].Int() == _id && IsReached(xpromo, stage) &&
            promotion["status"].Int() == static_cast<int>(Status::progressing))
            ids.push_back(id);
    }
    return Join(ids, ",");
}

// What it offers to those who go on to other apps. Here nobody has to ask for it.
PromotedApp::Parameters PromotedApp::OwnPromotions(const JsonNode& promotions) const
{
    // The three lists run in parallel: promotions 5 and 8 give "5,8" along with two types and two
    // paths.
    std::vector<std::string> ids, types, paths;
    for (const JsonNode& xpromo : _xpromos.Items())
    {
        // An entry in whatever status counts as had, so a completed promotion isn't requested a
        // second time.
        const bool isNew =
            std::ranges::none_of(promotions.Members(), [&](const auto& entry)
                                 { return entry.second["promo_id"].Text() == xpromo["id"].Text(); });
        if (xpromo["src_app_id"].Int() != _id || !isNew)
            continue;
        ids.push_back(xpromo["id"].Text());
        types.push_back(std::to_string(static_cast<int>(RequestType::Normal)));
        paths.push_back(std::to_string(static_cast<int>(Path::Auto)));
    }
    // Empty parameters tell Report to leave the request out.
    if (ids.empty())
        return {};
    return {{"xpromo_ids", Join(ids, ",")}, {"types", Join(types, ",")}, {"paths", Join(paths, ",")}};
}
}
