// The question for a review, asked on the home page at a few stages.
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "lobby/rewards/PopupReview.h"
#include "platform/data/Text.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/due/Due.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
class Review final : public Due
{
    bool IsDue() const override
    {
        const int own = ServerModel::Instance().currentStage();
        // The list is split at commas and each part trimmed, so "31, 51" gives 31 and 51. Only an
        // exact match counts: at stage 32 nothing is asked.
        const auto stages =
            ServerStatics::Systems::GetOrDefault(ESystem::REVIEW_STAGE, "31, 51").arrayValue(',');
        const bool isAsked =
            std::ranges::any_of(stages, [own](const std::string& stage)
                                { return QelExtensionMethod::ToInt(platform::Trim(stage)) == own; });
        // PopupReview stores the stage as it closes. With 31 stored the question isn't due again
        // at 31, but it is at 51.
        return isAsked && UserConfig::Instance().GetKey(PopupReview::ASKED_AT) < own;
    }
    Routine Co_Show() override { return Co_Open<PopupReview>(); }
};

IS_DUE(Review, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::APP_REVIEW)})
}
}
