// What the player reads of a promotion.
#include "framework/core/text/StringHelper.h"
#include "platform/data/Format.h"
#include "platform/data/Text.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
namespace
{
constexpr size_t REWARD_AMOUNT_PART = 2; // Counted in "kind:item:amount".
}

// The wording depends on the side this app is on: the destination's description if the promotion
// leads here, else the source's. The result is empty if the promotion or either app is unknown.
std::string Manager::GetXPromoContents(std::string_view xpromoId) const
{
    const auto xpromo = GetXpromo(xpromoId);
    if (!xpromo)
        return "";
    const bool leadsHere = xpromo->dest_app_id == MyAppId();
    const auto otherApp = GetXpromoApp(leadsHere ? xpromo->src_app_id : xpromo->dest_app_id);
    // The reward's name is built from the source app whichever way the promotion leads, so this is
    // the same app as otherApp when it leads here.
    const auto payingApp = GetXpromoApp(xpromo->src_app_id);
    if (!otherApp || !payingApp)
        return "";

    std::string rewardKey = xpromo->reward_key;
    int rewardValue = Util::IntValue(xpromo->reward_value);
    if (const auto offer = GetUserSpecialOfferPromo(xpromo->id))
    {
        rewardKey = offer->reward_key;
        // An offer's "1:20:500" splits into three parts and gives 500; with fewer parts the
        // promotion's own value stands.
        const auto parts = StringHelper::Split(offer->reward_item_ids, ':');
        if (parts.size() > REWARD_AMOUNT_PART)
            rewardValue = Util::IntValue(parts[REWARD_AMOUNT_PART]);
    }
    const std::string rewardName = platform::Format(
        "XP_REWARD_NAME_{0}_{1}", platform::ToUpper(payingApp->name), platform::ToUpper(rewardKey));

    std::string text = GetUIText(leadsHere ? xpromo->dest_description_2 : xpromo->src_description_2);
    StringHelper::ReplaceAll(text, "[xp_app_name]", GetDestAppName(otherApp->id));
    StringHelper::ReplaceAll(text, "[xp_reward_name]", GetUIText(rewardName));
    StringHelper::ReplaceAll(text, "[xp_reward_value]",
                             Util::ParseLargeIntValue(std::to_string(rewardValue)));
    StringHelper::ReplaceAll(text, "[xp_rqre_value]", std::to_string(xpromo->rqre_value));
    // Takes out the written backslash and n, last, so that those in the inserted texts go too.
    StringHelper::ReplaceAll(text, "\\n", "");
    return text;
}

std::string Manager::GetDestAppName(int inDestAppId) const
{
    const auto app = GetXpromoApp(inDestAppId);
    return app ? GetUIText("XP_APPNAME_" + platform::ToUpper(app->name)) : "";
}
}
