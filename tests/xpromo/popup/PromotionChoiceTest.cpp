/*
 * Checks which promotions a choice picks from a list of candidates, and in which order, by a table
 * of cases. The candidates are built from bare numbers, and the ids that From returns are compared
 * with those expected.
 */
#include "xpromo/popup/PromotionChoice.h"

#include <gtest/gtest.h>

using namespace game::CrossPromotion;

namespace
{
using Ids = std::vector<int>;

// Each leads to the app whose number is its own divided by ten; a name ending in 9 is a plain link.
Statics::List<Xpromo> Promotions(const Ids& ids)
{
    Statics::List<Xpromo> promotions;
    for (const int id : ids)
    {
        // The number carries all that matters: 41 leads to app 4 and asks for an install, 49 leads
        // to app 4 as a link.
        const auto promotion = std::make_shared<Xpromo>();
        promotion->id = id;
        promotion->dest_app_id = id / 10;
        promotion->rqre_key = id % 10 == 9 ? "app_link" : "install";
        promotion->PostParse();
        promotions.push_back(promotion);
    }
    return promotions;
}

TEST(PromotionChoice, TakesRecommendedAppsThenTheListWithinTheirCounts)
{
    struct Case
    {
        const char* what;
        PromotionChoice choice;
        Ids candidates;
        Ids shown;
    };
    // A choice holds the recommended apps, how many of them to take, and how many to take from the
    // list. In the first case apps 5 and 4 fill the two places with 51 and 41, then 11, 21 and 31
    // follow in the order of the candidates.
    const Case CASES[] = {
        {"both counts are filled", {{5, 4, 3, 2}, 2, 3}, {11, 21, 31, 41, 51, 61, 71}, {51, 41, 11, 21, 31}},
        {"a recommended app without promotion takes no place", {{8, 2}, 1, 1}, {11, 21, 31}, {21, 11}},
        {"without counts it is one each", {{2, 3}, std::nullopt, 5}, {11, 21, 31}, {21, 11}},
        {"the first is looked at even if all places are taken", {{2}, 1, 0}, {11, 21, 31}, {21, 11}},
        {"but shown once only", {{1}, 1, 0}, {11, 21, 31}, {11}},
        {"links go first, the last of them foremost", {{}, 0, 4}, {11, 29, 31, 49}, {49, 29, 11, 31}},
        {"nothing to show", {{1}, 2, 2}, {}, {}},
    };
    for (const Case& each : CASES)
    {
        Ids shown;
        for (const auto& promotion : each.choice.From(Promotions(each.candidates)))
            shown.push_back(promotion->id);
        EXPECT_EQ(shown, each.shown) << each.what;
    }
}
}
